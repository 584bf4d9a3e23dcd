import type { PictureName } from './pictures';

/** Where the app finds a picture. */
export type PictureAddress = (name: PictureName) => string;
