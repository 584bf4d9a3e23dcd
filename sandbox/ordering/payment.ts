import { findById, type Id, sameId } from '@/core/model/id';
import type { OrderPayload } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { charge, chargeWith } from '../providers/charges';
import { isDeclined } from '../providers/test-cards';
import type { Records } from '../records';
import type { Account } from '../records/account';
import { Refusal } from '../refusal';

type Payment = OrderPayload['payment'];

const invalid = (detail: string) => new Refusal('INVALID_PAYMENT', detail);

export const isPaidBefore = ({ type, payment_intent_id, card_cvn }: Payment) =>
  Boolean(payment_intent_id) || type === 'apple_pay' || (type === 'eway' && !card_cvn);

/** Money that eWAY, Apple Pay or a reader has taken pays for one order, of just that amount. */
function takenBefore({ charges }: Records, { token, payment_intent_id, amount }: Payment) {
  const taken = charges.find((each) => each.token === payment_intent_id || sameId(each.id, token));
  if (!taken || taken.order_id !== null) throw invalid('This payment is unknown, or has paid for another order.');
  if (taken.amount !== amount) throw invalid(`The payment was for $${taken.amount.toFixed(2)}.`);
  return taken;
}

/** The token of what is charged with the order. */
function chargeable(records: Records, { type, token, card_cvn, amount }: Payment, account: Account | undefined) {
  const cards = account?.customer.cards;
  // An order doesn't name a saved eWAY card.
  const saved = card_cvn ? cards?.find((card) => card.default) : findById(cards, token);
  const once = chargeWith(records, String(token)) ? undefined : records.paymentTokens[String(token)];
  const card = saved ?? once?.card;
  if (type === 'paypal' && once?.amount !== amount) throw invalid('PayPal has approved no such payment.');
  if (type !== 'paypal' && (!card || isDeclined(card)))
    throw new Refusal('PAYMENT_DECLINED', 'Your card was declined.');
  return String(saved?.id ?? token);
}

/** Refuses a payment that won't do; otherwise answers the step that books it, once the order stands. */
export function checkPayment(records: Records, { order, payment }: OrderPayload, site: Site, account?: Account) {
  const { type, amount } = payment;
  if (order.total_price === 0) return undefined;
  if (findById(site.payment_methods, payment.method_id)?.type !== type)
    throw invalid(`${site.name} takes no such payment.`);
  if (type === 'cash') return undefined;
  const paid = isPaidBefore(payment) ? takenBefore(records, payment) : chargeable(records, payment, account);
  return (order_id: Id) => {
    const booked = typeof paid === 'string' ? charge(records, { token: paid, by: type, amount }) : paid;
    booked.order_id = order_id;
  };
}
