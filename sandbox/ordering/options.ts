import { readAmount } from '@/core/model/money';
import type { OrderModifierRecord } from '@/core/model/order';

export const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

/** The chosen options with those that they opened. */
export const allOptions = (options: OrderModifierRecord[]) =>
  options.flatMap((option) => [option, ...(option.modifiers ?? [])]);

/** What the added options cost, and what the removed ones would. */
export const optionsPrice = (options: OrderModifierRecord[]) => {
  const price = (sign: 1 | -1) =>
    sum(allOptions(options).map((option) => Math.max(0, sign * option.quantity) * readAmount(option.price)));
  return { added: price(1), removed: price(-1) };
};
