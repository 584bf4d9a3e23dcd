/** The Facebook SDK, and iOS's question whether it may follow people across other apps. */
export interface Advertising {
  /** Asks where the person hasn't answered yet. */
  mayTrack(): Promise<boolean>;
  startFacebook(options: { track: boolean }): void;
  /** An event for the brand's campaigns, worth an amount. Nothing waits for it, and a failure is nobody's concern. */
  logEvent(event: string, value: number, currency: string, parameters: Record<string, string | number>): void;
  logPurchase(value: number, currency: string, parameters: Record<string, string | number>): void;
}
