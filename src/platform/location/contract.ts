/** Degrees. */
export type Position = { latitude: number; longitude: number };

export interface Location {
  /** Asks, where the customer hasn't answered yet, whether the app may know where the device is while it is in use. */
  requestPermission(): Promise<boolean>;
  /** One exact reading; rejects where none comes in time. */
  getPosition(): Promise<Position>;
}

/** Milliseconds that a reading may take, and how old an earlier one may be to do instead. */
export const reading = { timeout: 15_000, maximumAge: 10_000 };
