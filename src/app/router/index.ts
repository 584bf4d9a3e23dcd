export { PhoneRouter as SceneRouter } from './phone-router';
