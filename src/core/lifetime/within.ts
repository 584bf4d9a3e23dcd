/** What the promise resolves to, or `late` where that takes longer than so many milliseconds. */
export async function within<T, Late>(milliseconds: number, promise: Promise<T>, late: Late): Promise<T | Late> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const alarm = new Promise<Late>((resolve) => {
    timer = setTimeout(() => resolve(late), milliseconds);
  });
  try {
    return await Promise.race([promise, alarm]);
  } finally {
    clearTimeout(timer);
  }
}

/** Milliseconds that a customer is asked to wait for one answer. */
export const patience = 30_000;

/** A backend request that the customer waits for: one that gets no answer counts as failed. */
export const withRequestTimeout = <T>(request: Promise<T>) => within(patience, request, 'REQUEST_FAILED' as const);
