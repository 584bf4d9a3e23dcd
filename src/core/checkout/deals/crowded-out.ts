import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Message } from '@/core/model/checkout-message';
import { findById, hasId } from '@/core/model/id';
import { listText } from '@/core/model/list-text';
import { isAutomatic } from '@/core/model/promotion';
import { isCrowdedOut } from '@/core/promotions/eligibility-rules';
import { promotedBy } from '@/core/promotions/promotional-product';

const promotionIds = (cart: readonly CartLine[]) => cart.flatMap((line) => dealOf(line)?.id ?? promotedBy(line) ?? []);

/**
 * The notice of promotions that have left the cart because they don't go together with one that is in it. Automatic ones
 * also give way for other reasons, right after the customer has chosen one: they were there when it was last settled.
 */
export function crowdedOut(
  before: readonly CartLine[],
  settled: readonly CartLine[],
  { site, user, promotions }: OrderContext,
  lastSettled: readonly CartLine[] = [],
): Message | undefined {
  const staying = promotionIds(settled);
  const gone = [...new Set(promotionIds(before))].filter((id) => !hasId(staying, id));
  const known = promotionIds(lastSettled);
  const hasChosen = lastSettled.length > 0 && promotionIds(before).some((id) => !hasId(known, id));
  const names = gone
    .flatMap((id) => findById(promotions, id) ?? [])
    .filter(
      (each) =>
        (hasChosen && isAutomatic(each)) ||
        isCrowdedOut(each, { orderItems: settled, selectedStore: site.id, user, promotions }),
    )
    .map(({ name }) => plainText(name));
  if (names.length === 0) return undefined;
  return {
    title: names.length > 1 ? 'Deals removed' : 'Deal removed',
    body: `${listText(names)} can't be combined with another deal, so ${names.length > 1 ? 'they were' : 'it was'} taken out of your order.`,
  };
}
