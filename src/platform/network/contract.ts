export type ConnectionReport = {
  /** Missing or null where the device can't tell. */
  connected?: boolean | null;
};

export interface Network {
  /** Reports the present state soon after this call, and every change; answers how to stop. */
  subscribe(listener: (report: ConnectionReport) => void): () => void;
  /** Asks the device again; those who subscribed hear the answer. */
  refresh(): void;
}
