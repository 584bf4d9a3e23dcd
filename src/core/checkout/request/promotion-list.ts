import { type CartLine, type DealStamps, dealOf } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import type { PromotionReference } from '@/core/model/order';
import { discountsOneLine, termsAt } from '@/core/model/promotion';

/**
 * The promotions of a request, numbered from 1 as they are met. Promotional products belong to no deal and have no
 * number; only the first of them is listed.
 */
export class PromotionList {
  private listed = new Map<string | undefined, PromotionReference>();
  private lastNumber = 0;

  constructor(
    private cart: readonly CartLine[],
    private siteId: Id,
  ) {}

  /** Lists a deal unless it is listed already, and answers its number. */
  add(id: Id, deal: string | undefined, details?: Partial<PromotionReference>) {
    if (!this.listed.has(deal)) this.listed.set(deal, { id, number: deal && ++this.lastNumber, ...details });
    return this.listed.get(deal)?.number;
  }

  /** How an option or a half names the promotion that it belongs to. */
  reference({ promotion_id: id, uniqueDealID, charge }: DealStamps, details?: Partial<PromotionReference>) {
    if (id === undefined || id === null) return undefined;
    return { id, number: this.add(id, uniqueDealID ?? undefined, details), charge, ...details };
  }

  /** The same for an item, which carries the amount of its own discount. */
  itemReference(item: DealStamps) {
    const deal = this.cart.map(dealOf).find((each) => each && each.uniqueDealID === item.uniqueDealID);
    if (!deal || !discountsOneLine(deal)) return this.reference(item);
    const { price } = termsAt(deal, this.siteId) ?? {};
    return this.reference(item, { price, name: deal.name, type: deal.type.replace('scoped_', ''), charge: true });
  }

  get records() {
    return [...this.listed.values()];
  }
}
