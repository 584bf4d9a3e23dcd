import { type CartLine, dealOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Message } from '@/core/model/checkout-message';
import { findById, hasId } from '@/core/model/id';
import { listText } from '@/core/model/list-text';
import { isAutomatic, type Promotion } from '@/core/model/promotion';
import { isCrowdedOut } from '@/core/promotions/eligibility-rules';
import { promotedBy } from '@/core/promotions/promotional-product';
import { applyPromotions } from './apply-promotions';
import { type DealContext, reachesMinimum } from './deal-context';
import { linesThatCount } from './promotions-in-cart';
import { isOnSubtotal, limitRule } from './rules';
import { unearnedReason } from './unearned';

const promotionIds = (cart: readonly CartLine[]) => cart.flatMap((line) => dealOf(line)?.id ?? promotedBy(line) ?? []);

/** The fee that it saved is in the total again, and doesn't count towards its limit. */
const feeAside = (promotion: Promotion, limit: 'minimum' | 'maximum') =>
  promotion.type === 'free_delivery' && !isOnSubtotal(promotion, limit) ? ' without the delivery fee' : '';

const nameOf = ({ name }: Promotion) => plainText(name);

/**
 * The notice of promotions that have left the cart because they don't go together with one that is in it, or with the
 * points or credit that are spent. Automatic ones also give way for other reasons, right after the customer has chosen
 * one: they were there when it was last settled.
 */
export function crowdedOut(
  before: readonly CartLine[],
  settled: readonly CartLine[],
  context: DealContext,
  lastSettled: readonly CartLine[] = [],
): Message | undefined {
  const { site, user, promotions } = context;
  const staying = promotionIds(settled);
  const gone = [...new Set(promotionIds(linesThatCount(before, context)))]
    .filter((id) => !hasId(staying, id))
    .flatMap((id) => findById(promotions, id) ?? []);
  const known = promotionIds(lastSettled);
  const hasChosen = lastSettled.length > 0 && promotionIds(before).some((id) => !hasId(known, id));

  const beside = { orderItems: settled, selectedStore: site.id, user, promotions };
  const isSpending = context.spend.points > 0 || context.spend.credit > 0;
  const unspent: DealContext = {
    ...context,
    company: context.company && { ...context.company, apply_all_credit: false },
    spend: { ...context.spend, points: 0, credit: 0 },
  };
  const leavesForSpending = ({ id }: Promotion) =>
    isSpending && hasId(promotionIds(applyPromotions(before, unspent)), id);
  /** Most minimums are measured by what is left to pay. */
  const spendingAside = (promotion: Promotion, limit: 'minimum' | 'maximum') =>
    isSpending && limit === 'minimum' && !isOnSubtotal(promotion, limit)
      ? ", and points and credit don't count towards it"
      : '';
  const whyGone = (promotion: Promotion) => {
    if (isCrowdedOut(promotion, beside)) return 'other-deal';
    if (leavesForSpending(promotion)) return reachesMinimum(promotion, before, context) ? 'spending' : 'minimum';
    if (!hasChosen || !isAutomatic(promotion)) return undefined;
    const reason = unearnedReason(promotion, settled, context);
    return reason === 'minimum' || reason === 'maximum' ? reason : 'other-deal';
  };
  const crowded: string[] = [];
  const limited: string[] = [];
  for (const each of gone) {
    const why = whyGone(each);
    if (why === 'other-deal') crowded.push(nameOf(each));
    else if (why === 'spending')
      limited.push(`${nameOf(each)} can't be combined with the points or credit that you've applied`);
    // Another dish may bring it back.
    else if (why)
      limited.push(`${nameOf(each)} ${limitRule(each, why, settled)}${feeAside(each, why)}${spendingAside(each, why)}`);
  }
  const told = [
    ...(crowded.length > 0 ? [`${listText(crowded)} can't be combined with another deal`] : []),
    ...limited,
  ];
  if (told.length === 0) return undefined;
  const isOne = crowded.length + limited.length === 1;
  return {
    title: isOne ? 'Deal removed' : 'Deals removed',
    body: `${told.join('. ')}, so ${isOne ? 'it was' : 'they were'} taken out of your order.`,
  };
}
