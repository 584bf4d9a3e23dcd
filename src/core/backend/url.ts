type Parameters = Record<string, unknown>;

/** The members that hold something: neither missing, empty, false nor zero. */
export const filled = (parameters: Parameters): Parameters =>
  Object.fromEntries(Object.entries(parameters).filter(([, value]) => Boolean(value)));

/** An address with a query of the parameters that hold something. They are ids, written as they are. */
export function createUrl(base: string, parameters: Parameters): string {
  const pairs = Object.entries(filled(parameters)).map(([name, value]) => `${name}=${value}`);
  return pairs.length === 0 ? base : `${base}?${pairs.join('&')}`;
}
