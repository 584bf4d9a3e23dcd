import { entriesPrice } from '@/core/cart/cart-total';
import { holds, unbind } from '@/core/cart/stamps';
import { type CartLine, type DealEntry, type DealStamps, dealOf, isDiscountLine, isItemLine } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { exact, readAmount } from '@/core/model/money';
import { discountsOneLine, type Promotion, termsAt } from '@/core/model/promotion';
import { elementsOf, fill, type Picks, type Place } from './deal-match';

/** One use of a promotion in the cart. Its `uniqueDealID` links the deal's line with the entries that it covers. */
export type Deal = { promotion: Promotion; uniqueDealID: string; siteId: Id | null };

/** Caps a discount, given as a positive amount, at the promotion's `amount_limit`. */
export const withinLimit = (amount: number, { amount_limit }: Pick<Promotion, 'amount_limit'>) =>
  readAmount(amount_limit) > 0 ? Math.min(amount, readAmount(amount_limit)) : amount;

const dealEntry = ({ promotion, uniqueDealID, siteId }: Deal): DealEntry => ({
  ...promotion,
  data: promotion,
  deal: true,
  uniqueDealID,
  price: readAmount(termsAt(promotion, siteId)?.price),
});

/** The line of a discount on one item: a negative price, the same at every site, and never more than the item costs. */
function discountLine(deal: Deal, covered: CartLine): CartLine {
  const entry = dealEntry(deal);
  const offered = readAmount(entry.price);
  const worth = entriesPrice(covered, deal.siteId, 'checkout');
  const isPercentage = entry.type === 'percentage_discount';
  const price = exact(0 - withinLimit(Math.min(isPercentage ? (worth / 100) * offered : -offered, worth), entry));
  const sites = entry.sites.map((site) => ({ ...site, price }));
  return [{ ...entry, type: `scoped_${entry.type}`, price, sites, ...(isPercentage && { percentageAmount: offered }) }];
}

/** Recomputes the discounts on single items from what those items cost now. */
export const withDiscountsPriced = (cart: readonly CartLine[], siteId: Id | null) =>
  cart.map((line) => {
    const deal = isDiscountLine(line) ? dealOf(line) : undefined;
    if (!deal?.data) return line;
    const { data: promotion, uniqueDealID } = deal;
    const covered = cart.find((each) => isItemLine(each) && holds(each, uniqueDealID));
    return covered ? discountLine({ promotion, uniqueDealID, siteId }, covered) : line;
  });

/**
 * The positions of the lines that a deal covers, by element. The item editor drops the stamps of an edited line, so a
 * discount without a stamped item belongs to the item before it.
 */
export function heldBy(cart: readonly CartLine[], uniqueDealID: string): number[] {
  const held: number[] = [];
  cart.forEach((line, at) => {
    if (!holds(line, uniqueDealID)) return;
    const before = isDiscountLine(line) ? cart.slice(0, at).findLastIndex(isItemLine) : -1;
    if (before >= 0) held[0] ??= before;
    for (const entry of isItemLine(line) ? line : []) {
      if (entry.uniqueDealID === uniqueDealID) held[entry.combo_element_index ?? 0] = at;
    }
  });
  return held;
}

/** The cart with the entries marked that a deal covers. An element without a place marks none. */
export function stamped(cart: readonly CartLine[], deal: Omit<Deal, 'siteId'>, places: (Place | undefined)[]) {
  const { promotion, uniqueDealID } = deal;
  const lines = [...cart];
  elementsOf(promotion).forEach(({ charge }, combo_element_index) => {
    const place = places[combo_element_index];
    if (!place) return;
    const { line, entry } = place;
    const stamps = { hasMatch: true, promotion_id: promotion.id, uniqueDealID, combo_element_index };
    // An option that is included in its dish stays free.
    const stamp = (each: DealStamps) => ({ ...each, ...stamps, charge: each.charge === false ? false : charge });
    lines[line] = (lines[line] as DealStamps[]).map((each, at) => (at === entry ? stamp(each) : each)) as CartLine;
  });
  return lines;
}

const isComplete = (places: (Place | undefined)[]): places is Place[] => places.every(Boolean);

/**
 * Adds a deal to the cart and stamps the entries that it covers; null when an element has no fitting entry. A deal that
 * the cart already has is rebuilt from the promotion in its place, and keeps covering the same items while they fit.
 */
export function bind(cart: readonly CartLine[], deal: Deal, picks: Picks = {}): CartLine[] | null {
  const { promotion, uniqueDealID } = deal;
  const own = cart.findIndex((line) => dealOf(line)?.uniqueDealID === uniqueDealID);
  const free = own < 0 ? cart : unbind(cart, uniqueDealID);
  const held = own < 0 ? [] : heldBy(cart, uniqueDealID).map((at) => free[at > own ? at - 1 : at]);

  const wanted = { ...held, ...picks };
  let places = fill(promotion, free, wanted);
  if (!isComplete(places) && Object.keys(wanted).length > 0) places = fill(promotion, free);
  if (!isComplete(places)) return null;

  const lines = stamped(free, deal, places);
  if (!discountsOneLine(promotion)) {
    lines.splice(own < 0 ? lines.length : own, 0, [dealEntry(deal)]);
    return lines;
  }
  // Behind its item, either in its old place among the item's discounts or after them.
  const item = places[0].line;
  let place = item + 1;
  while (place !== own && lines[place] && isDiscountLine(lines[place])) place += 1;
  lines.splice(place, 0, discountLine(deal, lines[item]));
  return lines;
}
