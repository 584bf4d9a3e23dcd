/**
 * Remembers what a request was asked for; the answer tells whether that still holds when the reply comes.
 *
 *     const same = unchanged(() => customerId(store.getState().user));
 *     const orders = await api.fetchOrders(…);
 *     if (!same()) return;
 */
export function unchanged(...reads: (() => unknown)[]): () => boolean {
  const before = reads.map((read) => read());
  return () => reads.every((read, index) => Object.is(read(), before[index]));
}

/** Requests of one kind, of which only the newest counts. */
export class Newest {
  private latest = 0;

  /** Begins a request; the answer tells whether it is still the newest. */
  begin(): () => boolean {
    this.latest += 1;
    const own = this.latest;
    return () => own === this.latest;
  }
}
