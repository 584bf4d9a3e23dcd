import { isPercentageDeal } from '@/core/cart/cart-total';
import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf } from '@/core/model/cart';
import { hasId } from '@/core/model/id';
import { readAmount, sumOf } from '@/core/model/money';
import type { SitePaymentMethod } from '@/core/model/payment';
import { termsAt } from '@/core/model/promotion';
import type { DeliveryZone, SiteSurcharge } from '@/core/model/site';
import { withinLimit } from '@/core/promotions/deal-binding';
import { dealSurchargesIn } from '@/core/promotions/deal-surcharges';
import { isNamed } from '@/core/promotions/promotion-terms';
import { dateKey } from '@/core/time/site-time';
import { providerRound, roundNumber } from './rounding';

// What comes on top of the items, and what comes off them.

export const dealSurchargesTotal = (cart: readonly CartLine[]) =>
  sumOf(cart.flatMap(dealSurchargesIn(cart)), ({ price, quantity }) => readAmount(price) * quantity);

/** A zone that inflates raises its fee to what the order lacks to its minimum. */
export const zoneFee = ({ price, minimum_price, inflates }: DeliveryZone, totalWithoutFee: number) =>
  roundNumber(Math.max(readAmount(price), inflates ? readAmount(minimum_price) - totalWithoutFee : 0));

export function percentageDiscounts(cart: readonly CartLine[], base: number, { site, company }: OrderContext) {
  const deals = cart.filter(isPercentageDeal).flatMap((line) => dealOf(line) ?? []);
  const amounts = deals.map((deal) => withinLimit(base * (readAmount(termsAt(deal, site.id)?.price) / 100), deal));
  return providerRound(
    amounts.reduce((sum, amount) => sum + amount, 0),
    company,
  );
}

export type AppliedSurcharge = { data: SiteSurcharge; total: number };

const rank = ({ priority }: SiteSurcharge) => (typeof priority === 'number' ? priority : -Number.MAX_VALUE);

/** The site's surcharges for the order's day and its payment method, in the order in which they are listed. */
export function automaticSurcharges(
  base: number,
  method: SitePaymentMethod | undefined,
  { site, day, company }: OrderContext,
): AppliedSurcharge[] {
  const amountOf = ({ amount, amount_type }: SiteSurcharge) =>
    amount_type === 'percent' ? (base * readAmount(amount)) / 100 : readAmount(amount);
  return (site.surcharges ?? [])
    .filter(({ dates }) => !dates?.length || (day !== null && isNamed(dates, dateKey(day))))
    .filter(({ payment_methods: only }) => !only?.length || hasId(only, method?.id))
    .sort((a, b) => rank(a) - rank(b))
    .map((data) => ({ data, total: providerRound(amountOf(data), company) }))
    .filter(({ total }) => total > 0);
}

/** What this very method costs more, summed up by name. */
export function surchargesOf(method: SitePaymentMethod | undefined, applied: AppliedSurcharge[]) {
  const sums = new Map<string, number>();
  for (const { data, total } of applied) {
    if (method && hasId(data.payment_methods, method.id)) sums.set(data.name, (sums.get(data.name) ?? 0) + total);
  }
  return [...sums].map(([name, total]) => ({ name, total }));
}
