/** What a brand learns about how its app is used. Nothing waits for it, and a failure is nobody's concern. */
export interface Analytics {
  log(event: string, parameters: Record<string, unknown>): void;
  /** A fact that every later event carries. */
  setUserProperty(name: string, value: string): void;
}
