/** The same seed throws the same numbers. */
export function dice(seed: number) {
  let state = Math.imul(seed, 2654435761) >>> 0;
  const below = (limit: number) => {
    // The unsigned state stays below 2 ** 32, so with a limit of 6 the result runs from 0 to 5.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  return {
    below,
    oneIn: (many: number) => below(many) === 0,
    oneOf: <T>(list: readonly T[]) => list[below(list.length)],
  };
}
