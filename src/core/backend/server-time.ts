/** Milliseconds that the server's clock is ahead of the device's; null before the server has told its time. */
let ahead: number | null = null;

export const serverTime = {
  isKnown: () => ahead !== null,

  /** Unix milliseconds at this moment; the device's own while the server's aren't known. */
  now: () => Date.now() + (ahead ?? 0),

  /** In unix seconds, as the server has just told it. It runs on by the device's clock, also while the app is put away. */
  set: (seconds: number) => {
    ahead = seconds * 1000 - Date.now();
  },
};
