/** Square's own screen for typing a card; the app never sees the card. */
export interface CardEntry {
  available: boolean;
  /** Resolves, once the screen has gone, to the card's one-time nonce, or to null when the customer cancelled. */
  open(buttonTitle: string): Promise<string | null>;
}
