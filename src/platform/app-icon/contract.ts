/** The app's icon on the home screen, by the keys that the theme gives to status levels. */
export interface AppIcon {
  /** Android has only the one. */
  canChange: boolean;
  /** Null while the app's usual icon shows. */
  getIconName(): string | null;
  /** A key for which the app has no icon stands for the usual one. Nothing waits for it. */
  setAppIcon(key: string): void;
}
