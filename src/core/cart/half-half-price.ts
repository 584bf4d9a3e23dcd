import type { CartLine, HalfHalfEntry } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { exact } from '@/core/model/money';
import { cartEntryPrice, type PricedRecord } from './entry-price';

/** No deal, promotion or included ingredient counts inside a half. */
const halfOfSum = (entries: readonly PricedRecord[], siteId: Id | null) =>
  entries.reduce((sum, entry) => sum + cartEntryPrice(entry, siteId, 'half'), 0) / 2;

/**
 * What a half & half costs at a site by its halves' own records: `price` with their options, `subtotalPrice`
 * without. Neither is rounded, and neither holds the site's surcharge.
 */
export const halfHalfPrice = (halves: readonly CartLine[], siteId: Id | null) => ({
  price: halfOfSum(halves.flat(), siteId),
  subtotalPrice: halfOfSum(
    halves.map(([product]) => product),
    siteId,
  ),
});

/** Whether a half & half costs at this site what it cost where it was made. */
export const keepsItsPrice = ({ halves, price }: HalfHalfEntry, siteId: Id | null) =>
  exact(Math.abs(halfHalfPrice(halves, siteId).price - price)) < 0.01;
