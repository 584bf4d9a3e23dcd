export { Challenges } from './challenges';
export { ConnectingStravaInfo } from './connecting-strava-info';
export { StravaModal } from './strava-modal';
