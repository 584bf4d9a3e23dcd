/**
 * What follows the finger. The libraries for that are heavier than all the rest, so these parts come together, and only
 * once the first screen stands.
 */
export { Viewer } from './light-box/viewer';
export { Scaffold } from './sheet/scaffold';
export { SwipeAway } from './swipe-away';
