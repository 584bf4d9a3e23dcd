import type { CartLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { findById } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { itemsOf, type OrderHistoryEntry, type OrderItemRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { linesOf } from './lines';
import { lostSwaps, matchItem } from './menu-match';
import { filterHiddenModifierItems, isSoldOut, listedProduct, setOf, shortagesOf } from './stock';

type Place = { menu: readonly Category[]; site: Site };

export const lastOrder = (history: readonly OrderHistoryEntry[]) =>
  history.reduce<OrderHistoryEntry | undefined>(
    (last, each) => (last && last.time >= each.time ? last : each),
    undefined,
  );

/** What the "Order Again" card shows of a past order. */
export function cardOf(entry: OrderHistoryEntry | undefined, menu: readonly Category[]) {
  const items = itemsOf(entry).filter(({ category_id }) => findById(menu, category_id));
  const [first] = items;
  return {
    text: items.map(({ quantity, name }) => `${quantity} x ${plainText(name)}`).join(', '),
    image: first && findById(findById(menu, first.category_id)?.products, first.product_id)?.image,
    hasSeveral: items.length > 1,
  };
}

export type LastOrderRow = {
  item: OrderItemRecord;
  options: { name: string; isStruck: boolean }[];
  messages: string[];
  /** It can't be ticked. */
  isBlocked: boolean;
};

const findAsChosen = (item: OrderItemRecord, place: Place) =>
  matchItem(item, { ...place, byOriginalId: true, inOwnSet: true });

/** A row for each item that the menu lists, in the order's own sequence. */
export const rowsOf = (entry: OrderHistoryEntry | undefined, { menu, site }: Place): LastOrderRow[] =>
  itemsOf(entry).flatMap((item) => {
    const product = listedProduct(item, menu);
    if (!product) return [];
    const options = filterHiddenModifierItems(item, product).map((option) => ({
      name: `${option.quantity < 0 ? 'No ' : ''}${plainText(option.name)}`,
      isStruck: !setOf(option, product) || isSoldOut(option, product, site.id),
    }));
    return { item, options, ...shortagesOf(item, menu, site.id) };
  });

/** For a row that is to go into the cart: adds what this site can't make of it. */
export function forCart(row: LastOrderRow, place: Place): LastOrderRow {
  const found = findAsChosen(row.item, place);
  if (!found.variation) return { ...row, messages: ['Not available at this store'], isBlocked: true };
  const lost = lostSwaps(found).map(({ record }) => `${plainText(record.name)} is no longer available`);
  return { ...row, messages: [...row.messages, ...lost] };
}

export const linesOfRows = (rows: readonly LastOrderRow[], place: Place): CartLine[] =>
  rows.flatMap(({ item }) => linesOf(findAsChosen(item, place), place.site, item.notes));
