import type { CartLine } from '@/core/model/cart';

type Fields = Record<string, unknown>;

// Copied entries share their large records (variations, sites), so most fields are equal without comparing their text.
const sameField = (a: unknown, b: unknown) =>
  a === b || (typeof a === 'object' && JSON.stringify(a) === JSON.stringify(b));

const hasAllOf = (a: Fields, b: Fields) => Object.keys(b).every((field) => sameField(a[field], b[field]));

const sameEntry = (a: Fields, b: Fields) =>
  a === b || (Object.keys(a).length === Object.keys(b).length && hasAllOf(a, b));

const sameLine = (a: CartLine, b: CartLine) =>
  a === b || (a.length === b.length && a.every((entry, at) => sameEntry(entry, b[at])));

export const sameCart = (a: readonly CartLine[], b: readonly CartLine[]) =>
  a === b || (a.length === b.length && a.every((line, at) => sameLine(line, b[at])));
