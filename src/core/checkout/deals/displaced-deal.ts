import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Message } from '@/core/model/checkout-message';
import { sameId } from '@/core/model/id';
import { promotionOf } from './promotions-in-cart';

/** The notice of a deal that the customer has lost to another one, since the two can't be combined. */
export function displacedDeal(
  before: readonly CartLine[],
  settled: readonly CartLine[],
  context: OrderContext,
): Message | undefined {
  const deals = settled.flatMap((line) => dealOf(line) ?? []);
  const lost = before.find((line) => {
    const deal = dealOf(line);
    if (deal?.can_combine !== false || promotionOf(line, context)?.automatic) return false;
    const isGone = !deals.some(({ uniqueDealID }) => uniqueDealID === deal.uniqueDealID);
    return isGone && deals.some(({ id, type }) => type !== 'free_delivery' && !sameId(id, deal.id));
  });
  return (
    lost && {
      title: 'Deal removed',
      body: `${plainText(lost[0].name)} can't be combined with another deal, so it was taken out of your order.`,
    }
  );
}
