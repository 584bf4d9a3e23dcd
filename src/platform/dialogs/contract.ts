/** The device's own windows. */
export interface Dialogs {
  /** A plain text with one button. It outlives the screen that asked for it. */
  alert(text: string): void;
  /** Offers a text to other apps. Resolves also where the person dismisses that; rejects where it can't be opened. */
  share(content: { message: string; title: string }): Promise<void>;
}
