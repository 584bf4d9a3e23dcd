/*
 * Keeps payment tokens and charges in the sandbox's records, where a charge is found again by its
 * token.
 */
import { nextId, type Records } from '../records';
import type { Charge, PaymentToken } from '../records/payments';

export function giveOut(records: Records, prefix: string, standsFor: PaymentToken) {
  const token = `${prefix}${nextId(records)}`;
  records.paymentTokens[token] = standsFor;
  return token;
}

export const chargeWith = (records: Records, token: string) => records.charges.find((each) => each.token === token);

export function charge(records: Records, taken: Pick<Charge, 'token' | 'by' | 'amount'>): Charge {
  // The order id starts as null, as no order is known here.
  const made = { ...taken, id: nextId(records), order_id: null };
  records.charges.push(made);
  return made;
}
