import { findById, hasId, sameId } from '@/core/model/id';
import type { LoyaltyScheme, StatusLevel } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import type { OrderHistoryEntry, OrderItemRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import type { Account } from '../records/account';
import { sum } from './options';

/** Ten for every dollar. */
export const coinsFor = (amount: number) => Math.floor(amount * 10);

/** Each level begins at so many coins, in the order of the levels. */
const thresholds = [0, 2_500, 10_000, 25_000];

export function earnCoins(account: Account, coins: number, levels: StatusLevel[]) {
  const { customer } = account;
  customer.loyalty_points = readAmount(customer.loyalty_points) + coins;
  account.coinsEarned += coins;
  customer.status_id = levels[thresholds.findLastIndex((coins) => account.coinsEarned >= coins)]?.id;
}

/** How many stamps each item of an order is worth on a punch card. */
export const stampsOf = (items: OrderItemRecord[], { categories = [], exclude_products = [] }: LoyaltyScheme) =>
  items.map(({ category_id, product_id, quantity }) =>
    hasId(categories, category_id ?? null) && !hasId(exclude_products, product_id ?? null) ? quantity : 0,
  );

/** A free item uses up a full card and itself. */
export function stampCards({ customer }: Account, { order }: OrderHistoryEntry, site: Site | undefined) {
  for (const scheme of site?.loyalty ?? []) {
    if (scheme.type !== 'punchcard') continue;
    const free = sum(order.items.map(({ loyalty, quantity }) => (sameId(loyalty?.id, scheme.id) ? quantity : 0)));
    const stamps = sum(stampsOf(order.items, scheme)) - free * (readAmount(scheme.items) + 1);
    const cards = customer.punchcard ?? [];
    const count = (findById(cards, scheme.id)?.count ?? 0) + stamps;
    customer.punchcard = [...cards.filter(({ id }) => !sameId(id, scheme.id)), { id: scheme.id, count }];
  }
}
