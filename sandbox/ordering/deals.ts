import { findById, hasId, type Id } from '@/core/model/id';
import { isVariation } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import type { OrderItemRecord, OrderPayload } from '@/core/model/order';
import type { ComboElement, Promotion } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import type { Account } from '../records/account';
import { Refusal } from '../refusal';
import { stampsOf } from './coins';
import { sum } from './options';

const invalid = (detail: string) => new Refusal('INVALID_PROMOTION', detail);

const allows = (ids: Id[] | null | undefined, id: Id | undefined) => !ids?.length || hasId(ids, id ?? null);

/** A half & half is judged by its first half. */
export function fits({ category_id, product_id, includes, excludes }: ComboElement, item: OrderItemRecord) {
  const [dish] = item.sides ?? [item];
  return (
    allows(category_id, dish.category_id) &&
    allows(product_id, dish.product_id) &&
    !hasId(excludes, dish.product_id ?? null) &&
    (includes ?? []).every((id) => isVariation(dish.variation_id, id))
  );
}

const covers = ({ name, combo_elements = [], categories, products, type }: Promotion, item: OrderItemRecord) =>
  (type === 'combo' ? combo_elements : [{ name, category_id: categories, product_id: products }]).some((element) =>
    fits(element, item),
  );

/** A punch card gives a free item when it is more than full with this order. */
function checkCard(items: OrderItemRecord[], site: Site, account: Account | undefined) {
  for (const { loyalty } of items) {
    if (!loyalty) continue;
    const scheme = findById(site.loyalty, loyalty.id);
    const collected = findById(account?.customer.punchcard, loyalty.id)?.count ?? 0;
    if (!scheme || collected + sum(stampsOf(items, scheme)) <= readAmount(scheme.items)) {
      throw invalid("Your card isn't full yet.");
    }
  }
}

/** What is free or cheaper must be so by a deal, a full card or coins. */
export function checkDeals({ order }: OrderPayload, promotions: Promotion[], site: Site, account: Account | undefined) {
  checkCard(order.items, site, account);
  const coins = order.items.map((item) => {
    if (!item.promotion) return 0;
    const promotion = findById(promotions, item.promotion.id);
    const terms = findById(promotion?.sites, site.id);
    if (!promotion || !terms?.available) throw invalid('One of your deals is no longer available.');
    if (!covers(promotion, item)) throw invalid(`${promotion.name} doesn't cover ${item.name}.`);
    return (terms.loyalty_price ?? 0) * item.quantity;
  });
  if (sum(coins) !== order.promotion_points) throw invalid('Your rewards cost a different number of coins now.');
}

/** The deals of this order that can be had only once; refuses those that were had before. */
export function dealsForOnce({ order }: OrderPayload, promotions: Promotion[], account: Account | undefined): Id[] {
  const once = (order.promotions ?? []).map(({ id }) => id).filter((id) => findById(promotions, id)?.single_use);
  if (once.some((id) => hasId(account?.claimed, id))) throw invalid('You have used this deal before.');
  return once;
}
