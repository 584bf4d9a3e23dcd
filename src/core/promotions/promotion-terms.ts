import { isPercentageDeal } from '@/core/cart/cart-total';
import { type CartLine, dealOf, isFreeDeliveryLine, isItemLine, productOf } from '@/core/model/cart';
import type { SignedInCustomer } from '@/core/model/customer';
import { hasId, type Id, sameId } from '@/core/model/id';
import type { TimeWindow } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { isOff, isOn, type Promotion, termsAt } from '@/core/model/promotion';
import { calendarDate, dateKey, type Moment, readClock, weekdayKey } from '@/core/time/site-time';

// The rules on when, by whom and together with what a promotion can be used. Times are in the site's time zone.

/** Cleans a list of days or dates: the backend sends an empty one as `['']`. */
export const named = (list: readonly string[] | null | undefined) => (list ?? []).filter(Boolean);

export const isNamed = (list: readonly string[], key: string) =>
  list.some((each) => each.toLowerCase() === key.toLowerCase());

/** Whether a promotion runs on a day. Dates overrule weekdays. `null` is an unknown day: only unrestricted ones run. */
export function runsOn({ days, dates }: Pick<Promotion, 'days' | 'dates'>, day: Moment | null) {
  if (named(dates).length > 0) return day !== null && isNamed(named(dates), dateKey(day));
  return named(days).length === 0 || (day !== null && isNamed(named(days), weekdayKey(day)));
}

/** Whether a time lies within a window of its day, start and end included. */
export function isWithin({ start, end }: TimeWindow, now: Moment) {
  const today = (clock: string) => readClock(calendarDate(now), clock, now.tz());
  return now.isBetween(today(start), today(end), undefined, '[]');
}

/** Whether a promotion can be used at this time of day, by its `time_restrictions`. */
export function rewardTimeValid(promotion: Promotion, siteId: Id | null, now: Moment) {
  const { time_restrictions: hours, time_restriction_rule: rule } = termsAt(promotion, siteId) ?? {};
  const window = hours && (hours.daily?.[0] ?? hours[weekdayKey(now)]?.[0] ?? hours[dateKey(now)]?.[0]);
  return !window || isWithin(window, now) === (rule === 'hide');
}

/** Whether the cart already uses a promotion as often as it may be used. */
export function itemInCart(promotion: Promotion, cart: readonly CartLine[], user: SignedInCustomer) {
  const { id, type, single_use_per_order, single_use, limit_participation, limit_claims } = promotion;
  if (type === 'percentage_discount' && cart.some(isPercentageDeal)) return true;
  const uses = cart.filter((line) => isItemLine(line) && sameId(line[0].promotion_id, id)).length;
  if (isOn(single_use_per_order) || single_use || limit_participation) {
    if (user && type === 'promotional_product' && uses > 0) return true;
    if (cart.some((line) => sameId(dealOf(line)?.id, id))) return true;
  }
  return isOn(limit_claims) && uses >= Number(promotion.claim_limit) - readAmount(promotion.claim_count);
}

/** Whether the customer may use a deal at the site, together with the other lines of the cart. */
export function isEligible(deal: Promotion, others: readonly CartLine[], siteId: Id | null, user: SignedInCustomer) {
  const { id, type, single_use, single_use_per_order, claimed, can_combine } = deal;
  const terms = termsAt(deal, siteId);
  if (!terms || isOff(terms.available)) return false;
  if (single_use === true && (user === false || !user.verified_number)) return false;
  if (isOn(single_use) && isOn(claimed)) return false;

  const isOnce = isOn(single_use_per_order) || Boolean(single_use);
  return !others.some((line) => {
    const other = dealOf(line);
    if (!other) return false;
    if (type === 'percentage_discount' && isPercentageDeal(line)) return true;
    return sameId(other.id, id) ? isOnce : isOff(can_combine) && !isFreeDeliveryLine(line);
  });
}

const productIds = (cart: readonly CartLine[]) => cart.flatMap((line) => productOf(line)?.id ?? []);

const optionIds = (cart: readonly CartLine[]) => cart.flatMap(([, ...options]) => options.map(({ id }) => id));

/** For deals: whether the cart contains at least one of the required products and options. */
export function containsAny(promotion: Promotion, cart: readonly CartLine[]) {
  if (!promotion.order_must_contain_item) return true;
  const { order_must_contain_products: products, order_must_contain_modifiers: options } = promotion;
  return [...productIds(cart), ...optionIds(cart)].some((id) => hasId(products, id) || hasId(options, id));
}

/** For automatic promotional products: whether the cart contains all of the required products and options. */
export function containsAll(promotion: Promotion, cart: readonly CartLine[]) {
  if (!promotion.order_must_contain_item) return true;
  const options = optionIds(cart);
  const anything = [...productIds(cart), ...options];
  return (
    (promotion.order_must_contain_products ?? []).every((id) => hasId(anything, id)) &&
    (promotion.order_must_contain_modifiers ?? []).every((id) => hasId(options, id))
  );
}
