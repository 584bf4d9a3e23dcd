/** A tree of records; what its leaves hold is up to the screen that reads them. */
export type ThemeTree = { [key: string]: unknown };

/** The brand's look, texts and switches, as the backend sends them. Any member may be missing. */
export type Theme = {
  config?: ThemeTree | null;
  elements?: ThemeTree | null;
  classes?: ThemeTree | null;
  /** The address of each picture and animation. */
  assets?: Record<string, string | null> | null;
  /** Where the device keeps them; null after a failed download. */
  savedAssets?: Record<string, string | null> | null;
};

/** Keys joined by commas: "menu,header,cart_button". */
export type ThemeKeyPath = string;
