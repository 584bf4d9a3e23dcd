/** A message as the push service delivers it. */
export type PushMessage = {
  data?: Record<string, string>;
  /** The device has shown it by itself, although the app is open. */
  isShown?: boolean;
};

export interface Push {
  /** Android's permission to show notifications; true where there is none to ask for. */
  requestNotifications(): Promise<boolean>;
  hasPermission(): Promise<boolean>;
  requestPermission(): Promise<boolean>;
  /** The device's token, or null where there is none. */
  getToken(): Promise<string | null>;
  /** Calls back for each message that arrives while the app is open; answers how to stop. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /** Calls back when a notification is tapped that brings the app back; answers how to stop. */
  onOpened(listener: (message: PushMessage) => void): () => void;
  /** The message whose notification started the app. */
  getInitialMessage(): Promise<PushMessage | null>;
}
