/** A queue: each step that is handed to it begins when the one before has ended, however that went. */
export function inTurns() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(step: () => Promise<T>): Promise<T> => {
    const own = last.then(step);
    last = own.catch(() => {});
    return own;
  };
}
