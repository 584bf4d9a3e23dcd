import { type CartLine, type CartProductEntry, isDiscountLine, isItemLine } from '@/core/model/cart';
import { groupCart, isInRow, withoutGroup } from '@/core/model/cart-rows';
import { unbind } from './stamps';

// A row is an index into `groupCart`, which folds equal lines. The cart may change while a row's sheet is open, so the
// row is found again by its content, and its index only decides between equal ones.

/** What the customer chose in a line, without anything that deals have added to it. */
function choiceIn([main, ...options]: CartLine): unknown {
  if ('halves' in main) return main.halves.map(choiceIn);
  const { id, selectedVariation, notes } = main as CartProductEntry;
  return [id, selectedVariation, notes || null, options.map((each) => [each.id, each.option_set_id, each.quantity])];
}

/** How a line is paid for, to tell a free dish from the same dish at its price. */
function paymentOf([main]: CartLine): unknown {
  const { type, promotion_price, loyaltyPointsUsed } = main as CartProductEntry;
  return [type, promotion_price, loyaltyPointsUsed];
}

/** The present row of the line that was opened at `row`; undefined if it has left the cart. */
export function rowOf(cart: readonly CartLine[], opened: CartLine, row: number): number | undefined {
  const sameIn = (read: (line: CartLine) => unknown) => (other: { line: CartLine }) =>
    JSON.stringify(read(other.line)) === JSON.stringify(read(opened));
  const holders = groupCart(cart)
    .map((line, at) => ({ line, at }))
    .filter(({ line }) => isItemLine(line))
    .filter(sameIn(choiceIn));
  const alike = holders.filter(sameIn(paymentOf));
  const best = alike.length > 0 ? alike : holders;
  return (best.find(({ at }) => at === row) ?? best[0])?.at;
}

/**
 * Replaces the opened row with `quantity` units of the edited line. A discount on one item stands right behind that
 * item: the row's own discounts move along, and the row is never put between another item and its discount.
 */
export function withEditedRow(
  cart: CartLine[],
  opened: CartLine,
  row: number,
  [main, ...options]: CartLine,
  quantity: number,
): CartLine[] {
  const at = rowOf(cart, opened, row);
  if (at === undefined) return cart;
  const deals = groupCart(cart)[at].flatMap(({ uniqueDealID }) => uniqueDealID ?? []);
  const follows = (line: CartLine) => isDiscountLine(line) && deals.includes(line[0].uniqueDealID ?? '');
  const others = withoutGroup(cart, at);
  const staying = others.filter((line) => !follows(line));

  let place = at;
  while (staying[place] && isDiscountLine(staying[place])) place += 1;
  const edited: CartLine = [{ ...main, quantity, orderItemEdited: true }, ...options];
  return [
    ...staying.slice(0, place),
    ...Array.from({ length: quantity }, () => edited),
    ...others.filter(follows),
    ...staying.slice(place),
  ];
}

/** The cart without any unit of a row. The items that a deal's or a reward's row covered stay, at their own price. */
export const withoutRow = (cart: readonly CartLine[], row: CartLine): CartLine[] =>
  isItemLine(row) ? cart.filter((line) => !isInRow(row)(line)) : unbind(cart, row[0].uniqueDealID ?? '');

/** The index of the opened row's first line in the cart. */
export function firstLineOf(cart: readonly CartLine[], opened: CartLine, row: number): number | undefined {
  const at = rowOf(cart, opened, row);
  return at === undefined ? undefined : cart.findIndex(isInRow(groupCart(cart)[at]));
}
