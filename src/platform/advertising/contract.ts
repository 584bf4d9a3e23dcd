/** iOS alone: the question whether the app may follow people across other apps, and the Facebook SDK that does. */
export interface Advertising {
  /** Asks where the person hasn't answered yet. */
  mayTrack(): Promise<boolean>;
  startFacebook(options: { track: boolean }): void;
}
