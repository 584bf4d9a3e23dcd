export type Link = { url: string };

export interface Links {
  /** The link that started the app, or null. */
  getInitialLink(): Promise<Link | null>;
  /** Calls back for each link that is opened while the app runs; answers how to stop. */
  onLink(listener: (link: Link) => void): () => void;
  /** Whether something on the device opens such an address. */
  canOpen(url: string): Promise<boolean>;
  /** Hands an address to the device; rejects where nothing opens it. */
  open(url: string): Promise<void>;
  /** Shows the way to the app's permissions in the device's settings. */
  openSettings(): Promise<void>;
}
