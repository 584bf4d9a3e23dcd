/** Records what happens on a kiosk's screen. */
export interface SessionRecording {
  start(projectId: string, userId?: string): void;
  setScreenName(name: string): Promise<boolean>;
  setTag(key: string, text: string): Promise<boolean>;
  sessionId(): Promise<string | null>;
  pause(): Promise<boolean>;
  resume(): Promise<boolean>;
  isPaused(): Promise<boolean>;
}
