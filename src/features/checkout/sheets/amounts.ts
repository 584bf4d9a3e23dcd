import { exact, roundToCents } from '@/core/model/money';

/** Down to the next lower multiple of the step. */
export const stepDown = (amount: number, step: number) => Math.max(0, (Math.ceil(amount / step) - 1) * step);

export const stepUp = (amount: number, step: number, most: number) => Math.min(exact(amount + step), most);

const orNone = (amount: number) => (Number.isFinite(amount) && amount >= 0 ? amount : undefined);

// What is no amount counts as nothing typed.

export const readPoints = (text: string) => orNone(Number.parseInt(text, 10));

/** Some keyboards have a comma for the point. */
export const readCredit = (text: string) => orNone(roundToCents(Number.parseFloat(text.replace(',', '.'))));
