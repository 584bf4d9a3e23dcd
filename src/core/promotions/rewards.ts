import { promoPoints } from '@/core/cart/cart-total';
import { type CartLine, productOf } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { type Promotion, pointsPriceAt, termsAt } from '@/core/model/promotion';
import { siteById } from '@/core/model/site';
import { dateKey, type Moment, siteTime, weekdayKey } from '@/core/time/site-time';
import type { PromotionContext } from './promotion-context';
import { isNamed, isWithin, itemInCart, named, rewardTimeValid } from './promotion-terms';
import { promotedBy } from './promotional-product';

/** The customer's coins without those that the cart spends; null for a guest, and where the record has none. */
export function coinBalance({ user, orderItems }: Pick<PromotionContext, 'user' | 'orderItems'>) {
  const points = (user ? user.loyalty_points : null) ?? '';
  return points === '' ? null : readAmount(points) - promoPoints(orderItems);
}

/** A balance that isn't known is not too low. */
export function lacksCoins(reward: Promotion, context: PromotionContext) {
  const price = pointsPriceAt(reward, context.selectedStore);
  const balance = coinBalance(context);
  return price !== undefined && balance !== null && balance < price;
}

const clockAtSite = ({ sites, selectedStore }: PromotionContext, milliseconds: number) =>
  siteTime(milliseconds, siteById(sites, selectedStore)?.timezone);

/**
 * A reward that has hours is open only inside the day's window, and closed on a day without one. (A promotion's hours
 * go by its own rule: `rewardTimeValid`.) `time` is the server's, in seconds; nothing is closed while that isn't known.
 */
export function isOutsideWindow(reward: Promotion, context: PromotionContext, time: number | null) {
  const hours = termsAt(reward, context.selectedStore)?.time_restrictions;
  if (!hours || time === null) return false;
  const now = clockAtSite(context, time * 1000);
  const window = (hours.daily ?? hours[weekdayKey(now)])?.[0];
  return !window || !isWithin(window, now);
}

export type Lock = 'coins' | 'time' | null;

/** What keeps the customer from a reward now. Coins are told first. */
export function lockOf(reward: Promotion, context: PromotionContext, time: number | null): Lock {
  if (lacksCoins(reward, context)) return 'coins';
  return isOutsideWindow(reward, context, time) ? 'time' : null;
}

export const rewardsAtSite = ({ promotions, selectedStore }: PromotionContext) =>
  promotions.filter((reward) => reward.visible === true && termsAt(reward, selectedStore)?.available === true);

export type ListedReward = { reward: Promotion; lock: Lock };

/** The rewards that aren't used up. What coins buy comes first; what is locked comes last, as the backend sent it. */
export function listedRewards(context: PromotionContext, time: number | null): ListedReward[] {
  const rank = ({ reward, lock }: ListedReward) => (lock ? 2 : Number(!pointsPriceAt(reward, context.selectedStore)));
  return rewardsAtSite(context)
    .filter((reward) => !(reward.claimed && reward.single_use) && !itemInCart(reward, context.orderItems, context.user))
    .map((reward) => ({ reward, lock: lockOf(reward, context, time) }))
    .sort((a, b) => rank(a) - rank(b));
}

/** Whether it is labelled free: it names no money, or nothing but nought. */
export function isFree(reward: Promotion, siteId: Id | null) {
  const { price, loyalty_price } = termsAt(reward, siteId) ?? {};
  return price === undefined || Number.parseFloat(String(loyalty_price === undefined ? price : loyalty_price)) === 0;
}

/** A promotion's product that the customer took; not what a deal covers, nor what checkout gave by itself. */
export function isChosenReward(line: CartLine, promotions: readonly Promotion[]) {
  const id = promotedBy(line);
  if (!id) return false;
  return Boolean(productOf(line)?.loyaltyPointsUsed) || !findById(promotions, id)?.automatic;
}

/** In the club either list is enough. */
function runsInClubOn({ days, dates }: Promotion, day: Moment) {
  const rules = [...named(days), ...named(dates)];
  return rules.length === 0 || isNamed(named(days), weekdayKey(day)) || isNamed(named(dates), dateKey(day));
}

/** The promotions that the club counts as rewards at a moment, in milliseconds. */
export function clubRewards(context: PromotionContext, milliseconds: number) {
  const now = clockAtSite(context, milliseconds);
  return context.promotions.filter((promotion) => {
    const terms = termsAt(promotion, context.selectedStore);
    if (!terms || terms.available === false || promotion.visible === false) return false;
    return rewardTimeValid(promotion, context.selectedStore, now) && runsInClubOn(promotion, now);
  });
}
