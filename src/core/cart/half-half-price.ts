import type { CartLine, HalfHalfEntry } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { exact } from '@/core/model/money';
import { cartEntryPrice, type PricedRecord } from './entry-price';

/** Half the price of these entries. Deals, promotions and included ingredients don't count within a half. */
const halfOfSum = (entries: readonly PricedRecord[], siteId: Id | null) =>
  entries.reduce((sum, entry) => sum + cartEntryPrice(entry, siteId, 'half'), 0) / 2;

/**
 * What a half & half costs at a site: `price` with the options of its halves, `subtotalPrice` without them. Neither is
 * rounded, nor includes the site's surcharge.
 */
export const halfHalfPrice = (halves: readonly CartLine[], siteId: Id | null) => ({
  price: halfOfSum(halves.flat(), siteId),
  subtotalPrice: halfOfSum(
    halves.map(([product]) => product),
    siteId,
  ),
});

/** Whether the price of a half & half, fixed when it was made, is still right at this site. */
export const keepsItsPrice = ({ halves, price }: HalfHalfEntry, siteId: Id | null) =>
  exact(Math.abs(halfHalfPrice(halves, siteId).price - price)) < 0.01;
