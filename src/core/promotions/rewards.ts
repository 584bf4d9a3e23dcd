import { type CartLine, productOf } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import { isAutomatic, isClaimed, type Promotion, pointsPriceAt, termsAt } from '@/core/model/promotion';
import { siteById } from '@/core/model/site';
import { dateKey, type Moment, siteTime, weekdayKey } from '@/core/time/site-time';
import { lacksCoins } from './coins';
import { isUsedUp } from './eligibility-rules';
import type { PromotionContext } from './promotion-context';
import { isNamed, isWithin, named, rewardTimeValid } from './promotion-terms';
import { promotedBy } from './promotional-product';

const clockAtSite = ({ sites, selectedStore }: PromotionContext, milliseconds: number) =>
  siteTime(milliseconds, siteById(sites, selectedStore)?.timezone);

/**
 * Whether a reward with opening hours is closed now: outside the day's window, or on a day without one. Promotions
 * follow another rule, `rewardTimeValid`. `time` is the server's, in Unix seconds; while it is unknown, all is open.
 */
export function isOutsideWindow(reward: Promotion, context: PromotionContext, time: number | null) {
  const hours = termsAt(reward, context.selectedStore)?.time_restrictions;
  if (!hours || time === null) return false;
  const now = clockAtSite(context, time * 1000);
  const window = (hours.daily ?? hours[weekdayKey(now)])?.[0];
  return !window || !isWithin(window, now);
}

export type Lock = 'coins' | 'time' | null;

/** Why a reward can't be had now. Where both reasons hold, too few coins is the one shown. */
export function lockOf(reward: Promotion, context: PromotionContext, time: number | null): Lock {
  if (lacksCoins(reward, context)) return 'coins';
  return isOutsideWindow(reward, context, time) ? 'time' : null;
}

export const rewardsAtSite = ({ promotions, selectedStore }: PromotionContext) =>
  promotions.filter((reward) => reward.visible === true && termsAt(reward, selectedStore)?.available === true);

export type ListedReward = { reward: Promotion; lock: Lock };

/** The rewards that can still be had: those that cost coins first, locked ones last, else in the backend's order. */
export function listedRewards(context: PromotionContext, time: number | null): ListedReward[] {
  const rank = ({ reward, lock }: ListedReward) => (lock ? 2 : Number(!pointsPriceAt(reward, context.selectedStore)));
  return rewardsAtSite(context)
    .filter((reward) => !isClaimed(reward) && !isUsedUp(reward, context))
    .map((reward) => ({ reward, lock: lockOf(reward, context, time) }))
    .sort((a, b) => rank(a) - rank(b));
}

/** Whether a reward is labelled "Free": it has no price, or its price is 0. */
export function isFree(reward: Promotion, siteId: Id | null) {
  const { price, loyalty_price } = termsAt(reward, siteId) ?? {};
  return price === undefined || Number.parseFloat(String(loyalty_price === undefined ? price : loyalty_price)) === 0;
}

/** Whether a line is a promotional product that the customer chose, as against one that checkout added by itself. */
export function isChosenReward(line: CartLine, promotions: readonly Promotion[]) {
  const id = promotedBy(line);
  if (!id) return false;
  return Boolean(productOf(line)?.loyaltyPointsUsed) || !isAutomatic(findById(promotions, id));
}

/** In the club a promotion runs when its days or its dates match; elsewhere dates overrule days (`runsOn`). */
function runsInClubOn({ days, dates }: Promotion, day: Moment) {
  const rules = [...named(days), ...named(dates)];
  return rules.length === 0 || isNamed(named(days), weekdayKey(day)) || isNamed(named(dates), dateKey(day));
}

/** The promotions that the club counts as rewards at a time, given in Unix milliseconds. */
export function clubRewards(context: PromotionContext, milliseconds: number) {
  const now = clockAtSite(context, milliseconds);
  return context.promotions.filter((promotion) => {
    const terms = termsAt(promotion, context.selectedStore);
    if (!terms || terms.available === false || promotion.visible === false) return false;
    return rewardTimeValid(promotion, context.selectedStore, now) && runsInClubOn(promotion, now);
  });
}
