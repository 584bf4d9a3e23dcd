import * as Clarity from '@microsoft/react-native-clarity';
import type { SessionRecording } from './contract';

export const sessionRecording: SessionRecording = {
  start: (projectId, userId) => Clarity.initialize(projectId, { userId, logLevel: Clarity.LogLevel.None }),
  setScreenName: (name) => Clarity.setCurrentScreenName(name),
  setTag: (key, text) => Clarity.setCustomTag(key, text),
  sessionId: async () => (await Clarity.getCurrentSessionId()) ?? null,
  pause: () => Clarity.pause(),
  resume: () => Clarity.resume(),
  isPaused: () => Clarity.isPaused(),
};
