/** A browser inside the app, for another service's page that leads back with a link. */
export interface InAppBrowser {
  /** Whether such a link can reach the app at all. */
  leadsBack: boolean;
  /**
   * Resolves when the page has gone: to the link that ended it, where the browser keeps that to itself, else to null.
   * Rejects where the device has no such browser.
   */
  openAuth(url: string): Promise<string | null>;
  closeAuth(): void;
}
