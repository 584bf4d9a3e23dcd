/*
 * Prepares the latest past order for display and for adding it to the cart again. `lastOrder`
 * picks the entry, `cardOf` sums it up, and `rowsOf` gives a row per listed item with its options,
 * messages and whether it is blocked. `linesOfRows` then turns chosen rows into cart lines by
 * matching their records afresh. Rows and lines share `matchAsChosen`, so what is struck through
 * in a row is also what its lines leave out.
 */
import type { CartLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { findById } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { itemsOf, type OrderHistoryEntry, type OrderItemRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { linesOf } from './lines';
import { matchItem, missingOptions } from './menu-match';
import { changes } from './messages';
import { filterHiddenModifierItems, isSoldOut, listedProduct, shortagesOf } from './stock';

type Place = { menu: readonly Category[]; site: Site };

/**
 * The history needn't be sorted. Of two orders with the same time the one listed first stays, and
 * an empty history gives undefined.
 */
export const lastOrder = (history: readonly OrderHistoryEntry[]) =>
  history.reduce<OrderHistoryEntry | undefined>(
    (last, each) => (last && last.time >= each.time ? last : each),
    undefined,
  );

/** What the "Order Again" card shows of a past order. */
export function cardOf(entry: OrderHistoryEntry | undefined, menu: readonly Category[]) {
  // Half & halves are kept without a look at their category.
  const items = itemsOf(entry).filter(({ category_id, sides }) => sides || findById(menu, category_id));
  // The first item alone decides the picture, a half & half by its first half. If that has no
  // image, no other item is tried.
  const pictured = items[0]?.sides?.[0] ?? items[0];
  return {
    text: items.map(({ quantity, name }) => `${quantity} x ${plainText(name)}`).join(', '),
    image: pictured && findById(findById(menu, pictured.category_id)?.products, pictured.product_id)?.image,
    hasSeveral: items.length > 1,
  };
}

export type LastOrderRow = {
  /**
   * The order's own record, which `linesOfRows` matches again.
   */
  item: OrderItemRecord;
  /** Its options, or the halves of a half & half. What is struck through isn't ordered. */
  options: { name: string; isStruck: boolean }[];
  messages: string[];
  /** It can't be ticked. */
  isBlocked: boolean;
};

/**
 * With `inOwnSet` an option counts as gone once its own set lacks it, even if another set of the
 * dish offers it.
 */
const matchAsChosen = (item: OrderItemRecord, place: Place) =>
  matchItem(item, { ...place, byOriginalId: true, inOwnSet: true });

const notHere = 'Not available at this store';

function rowOf(item: OrderItemRecord, place: Place): LastOrderRow | undefined {
  const { menu, site } = place;
  const match = matchAsChosen(item, place);
  if (match.halves) {
    const options = match.halves.flatMap((half) => [
      { name: plainText(half.record.name), isStruck: !half.isValid },
      ...half.options
        .filter(({ record, offer }) => !offer && record.quantity > 0)
        .map(({ record }) => ({ name: plainText(record.name), isStruck: true })),
    ]);
    // The record has the notes of both halves in one text.
    const messages = [...(match.isValid ? [] : [notHere]), ...(item.notes?.trim() ? [changes.notes] : [])];
    return { item, options, messages, isBlocked: !match.isValid };
  }

  const product = listedProduct(item, menu);
  if (!product) return undefined;
  // Compared by identity below, so the list must hold the item's own modifier records. Choices
  // under a listed option come along unfiltered.
  const listed = filterHiddenModifierItems(item, product);
  const options = match.options
    .filter(({ record }) => listed.includes(record))
    .flatMap((option) => [option, ...option.nested])
    .map(({ record, offer }) => ({
      name: `${record.quantity < 0 ? 'No ' : ''}${plainText(record.name)}`,
      isStruck: !offer,
    }));
  // Without its variation no cart line can be built, so stock isn't looked at any further.
  if (!match.variation) return { item, options, messages: [notHere], isBlocked: true };

  const { messages, isBlocked } = shortagesOf(item, menu, site.id);
  const missing = missingOptions(match);
  // Sold-out options are left to `shortagesOf`, or they would be reported twice. They still block
  // the row through `missing`.
  const gone = missing.filter(({ record }) => !isSoldOut(record, product, site.id));
  return {
    item,
    options,
    messages: [...messages, ...gone.map(({ record }) => `${plainText(record.name)} is no longer available`)],
    isBlocked: isBlocked || missing.length > 0,
  };
}

/** A row for each item that the menu lists, in the order's own sequence. */
export const rowsOf = (entry: OrderHistoryEntry | undefined, place: Place): LastOrderRow[] =>
  itemsOf(entry).flatMap((item) => rowOf(item, place) ?? []);

/**
 * Doesn't look at `isBlocked`, so the caller passes just the rows to be ordered. A record with
 * quantity 2 gives two lines, each with the item's notes.
 */
export const linesOfRows = (rows: readonly LastOrderRow[], place: Place): CartLine[] =>
  rows.flatMap(({ item }) => linesOf(matchAsChosen(item, place), place.site, item.notes));
