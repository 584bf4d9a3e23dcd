import { plainText } from '@/core/model/character-references';
import { hasId, type Id } from '@/core/model/id';
import { listText } from '@/core/model/list-text';
import { readAmount } from '@/core/model/money';
import { discountsOneLine, type Promotion } from '@/core/model/promotion';
import type { Reason } from '@/core/offers/reasons-against';
import type { Picks } from '@/core/promotions/deal-match';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { named } from '@/core/promotions/promotion-terms';
import { lacksItem, openElements } from '@/core/promotions/requirements';
import { currencySymbol, formatPrice } from '@/core/theme/price-text';

export const reasonTitles: Record<Reason, string> = {
  'not-here': 'Not available at this location',
  'sign-in': 'Log in to use this deal',
  'product-taken': 'This offer can only be applied once per order',
  points: 'Not enough points',
  'deal-taken': 'This deal can only be applied once per order',
  'other-deal': 'This offer cannot be used with another deal. Remove the other deal to apply',
  'lone-deal': 'This offer cannot be used with another deal. Remove the other deal to apply',
  applied: 'Applied to your order',
  claimed: 'This deal can only be claimed once per user',
  verification: 'Verify your mobile to use this deal',
  requirements: 'Requirements not met',
  'second-percentage': 'Only one percentage discount can be applied to an order at a time',
  dearer: 'Your order would cost more with this offer',
  credit: 'This offer cannot be used together with credit',
  'not-now': 'Not available at this time',
  'order-type': 'Not available for this order type',
  minimum: 'Your order is below the minimum for this offer',
  maximum: 'Your order is above the maximum for this offer',
};

/** The line that states a promotion's days, order kind and limits; null if it has no such rules. */
export function rulesText(promotion: Promotion): string | null {
  const { days, dates, pickup, delivery } = promotion;
  const when = named(dates).length > 0 ? named(dates) : named(days).map((day) => `${day}s`);
  const kind = Boolean(pickup) === Boolean(delivery) ? '' : ` for ${pickup ? 'pickup' : 'delivery'} orders.`;
  const availability = when.length > 0 ? `Available on ${listText(when)}${kind}` : kind && `Available${kind}`;
  const limits = (['minimum', 'maximum'] as const)
    .filter((limit) => (promotion[limit] ?? '') !== '')
    .map((limit) => ` ${formatPrice(readAmount(promotion[limit]), currencySymbol())} ${limit} order value.`);
  const text = availability + limits.join('');
  return text ? `*${text}` : null;
}

/** The names of these ids, such as "Latte or Mocha". Ids that the menu lacks are left out. */
function anyOf(records: readonly { id: Id; name: string }[], ...lists: (Id[] | null | undefined)[]) {
  const names = records.filter(({ id }) => lists.some((ids) => hasId(ids, id))).map(({ name }) => name);
  return listText([...new Set(names)], 'or');
}

/** The line that names what the order lacks for a deal; null if nothing is missing, or the menu can't name it. */
export function missingText(promotion: Promotion, context: PromotionContext, picks?: Picks): string | null {
  const { orderItems, menu } = context;
  const products = menu.flatMap((category) => category.products ?? []);
  const choices = [...products, ...products.flatMap(({ modifiers }) => modifiers ?? []).flatMap(({ items }) => items)];
  // The single element of a discount on one item has no name of its own.
  const missing = openElements(promotion, orderItems, picks).map(({ name, product_id, modifiers, category_id }) =>
    discountsOneLine(promotion) ? anyOf(choices, product_id, modifiers) || anyOf(menu, category_id) : name,
  );
  if (lacksItem(promotion, context)) {
    missing.push(anyOf(choices, promotion.order_must_contain_products, promotion.order_must_contain_modifiers));
  }
  const text = listText(missing.filter(Boolean));
  return text ? `Still missing from your order: ${plainText(text)}` : null;
}
