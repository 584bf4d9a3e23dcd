export { BrowserRouter as SceneRouter } from './browser-router';
