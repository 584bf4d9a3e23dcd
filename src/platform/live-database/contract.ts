/** The brand's realtime database, in which drivers tell where they are. A path without data holds null. */
export interface LiveDatabase {
  /** Waits while there is no connection. */
  once(path: string): Promise<unknown>;
  /** Calls back with the value and at each change of it; answers how to stop. */
  on(path: string, listener: (value: unknown) => void): () => void;
}

/** Null where the brand tracks no orders. */
export type ConnectLiveDatabase = () => Promise<LiveDatabase | null>;
