/** An amount in currency units, as a number or as decimal text. */
export type Amount = number | string;

/** Reads an amount; what is missing or no number counts as 0. */
export const readAmount = (amount: Amount | null | undefined): number => {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(amount ?? '');
  return Number.isFinite(value) ? value : 0;
};

/** Whole cents, halves up; the tiny errors of sums such as 1.1 + 2.2 don't count. */
export const roundToCents = (amount: number) => Math.round((amount + Math.sign(amount) * 1e-9) * 100) / 100;

/** A sum without the binary noise of its additions, which would make it depend on their order. */
export const exact = (amount: number) => Math.round(amount * 1e6) / 1e6;

export const sumOf = <T>(things: readonly T[], amountOf: (thing: T) => number) =>
  exact(things.reduce((sum, thing) => sum + amountOf(thing), 0));
