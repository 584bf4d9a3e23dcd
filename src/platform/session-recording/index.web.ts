import type { SessionRecording } from './contract';

/** A browser's screen is recorded by nobody. */
export const sessionRecording: SessionRecording = {
  start: () => {},
  setScreenName: async () => false,
  setTag: async () => false,
  sessionId: async () => null,
  pause: async () => false,
  resume: async () => false,
  isPaused: async () => false,
};
