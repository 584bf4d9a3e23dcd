import { findById, hasId, type Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { OrderKind } from '@/core/model/order-type';
import { isOff, type Promotion, type Reward, rewardKind, termsAt } from '@/core/model/promotion';
import { blockingReason, reasonsAgainst } from '@/core/offers/reasons-against';
import { hasDealLine } from '@/core/promotions/eligibility-rules';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { priceText } from '@/core/theme/price-text';
import { reasonTitles } from '@/features/promotions/deal/texts';

export type Filter = 'all_promos' | OrderKind;

export const filterNames: Record<Filter, string> = {
  all_promos: 'All Promotions',
  pickup: 'Available for Pickup',
  delivery: 'Available for Delivery',
};

const matches = (promotion: Promotion, filter: Filter) => filter === 'all_promos' || promotion[filter] === true;

export const listed = ({ promotions, selectedStore }: PromotionContext, filter: Filter) =>
  promotions.filter((promotion) => {
    const terms = termsAt(promotion, selectedStore);
    return terms && terms.available !== false && promotion.visible !== false && matches(promotion, filter);
  });

/**
 * The filters above the list. Pickup and delivery come in the order in which the promotions mention them. Nothing is
 * delivered from a kiosk.
 */
export function filtersOf(context: PromotionContext): Filter[] {
  const offered: OrderKind[] = context.kioskMode.enabled ? ['pickup'] : ['pickup', 'delivery'];
  const kinds = listed(context, 'all_promos')
    .filter((promotion) => !isOff(termsAt(promotion, context.selectedStore)?.available))
    .flatMap((promotion) => offered.filter((kind) => matches(promotion, kind)));
  return ['all_promos', ...new Set(kinds)];
}

function priceLabel(promotion: Promotion, siteId: Id | null) {
  const { loyalty_price, price } = termsAt(promotion, siteId) ?? {};
  if (readAmount(loyalty_price) > 0) return `${loyalty_price} Points`;
  if (promotion.type === 'percentage_discount') return `-${readAmount(price)}%`;
  return readAmount(price) === 0 ? 'Free' : priceText(readAmount(price));
}

/** The state of a promotion's row. "Claimed" or "Applied" takes the place of its price. */
export function rowOf(promotion: Promotion, context: PromotionContext) {
  const against = reasonsAgainst(promotion, context);
  const isTaken = against.includes('product-taken');
  const isClaimed = against.includes('claimed');
  const isApplied = isTaken || against.includes('applied') || (against.includes('deal-taken') && !isClaimed);
  const blocked = blockingReason(promotion, context);
  return {
    disabled: blocked !== undefined,
    /** Why it can't be had, where the row doesn't say that already. */
    reason: blocked && !isClaimed && !isApplied ? reasonTitles[blocked] : null,
    isClaimed,
    isApplied,
    price: isClaimed || isApplied ? null : priceLabel(promotion, context.selectedStore),
    /** The row's button, which some themes show, reads "Applied". */
    isInCart: isTaken || (promotion.type.endsWith('_discount') && hasDealLine(promotion, context.orderItems)),
  };
}

const limits = {
  promotion: ['This promotion is', 'available'],
  points: ['Points are', 'redeemable'],
  credit: ['Credits are', 'redeemable'],
};

/** Whether a reward can be used at a site. One that names no sites can be used at all. */
export const holdsAt = ({ sites }: Reward, siteId: Id | null) => !sites || hasId(sites, siteId);

/** The note for a reward that can't be used at the selected site, or null. */
export function storeWarning(reward: Reward, { sites, selectedStore }: PromotionContext): string | null {
  const kind = rewardKind(reward);
  if (!kind || kind === 'list' || holdsAt(reward, selectedStore)) return null;
  const [subject, usable] = limits[kind];
  const only = reward.sites?.length === 1 && findById(sites, reward.sites[0]);
  return only ? `*${subject} only ${usable} at ${only.name}` : `*${subject} not ${usable} at your selected store`;
}
