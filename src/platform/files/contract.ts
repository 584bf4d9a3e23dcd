/** Copies of what the brand's pictures and animations are on the net, kept by a name of the app's choice. */
export interface Files {
  /** By what the copy is shown, or null where none came whole and from exactly this address. */
  find(name: string, url: string): Promise<string | null>;
  /**
   * Fetches the copy and answers by what it is shown. Rejects unless the whole of it came with a status of
   * success; an earlier copy of that name stays until then.
   */
  download(name: string, url: string): Promise<string>;
  /** The text of a copy, given by what it is shown. Rejects where it can't be read. */
  readText(reference: string): Promise<string>;
}
