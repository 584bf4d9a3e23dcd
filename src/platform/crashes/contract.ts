export interface Crashes {
  /**
   * Calls back for each script error that nothing caught, from now on. The app goes on after it, unless it is
   * `fatal`.
   */
  listen(listener: (error: unknown, fatal: boolean) => void): void;
}
