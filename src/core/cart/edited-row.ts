import { type CartLine, type CartProductEntry, isDiscountLine, isItemLine } from '@/core/model/cart';
import { groupCart, isInRow, withoutGroup } from '@/core/model/cart-rows';

// A row is a position in `groupCart`. The cart may change while a row's sheet is open, so its number is only a hint.

/** What the customer chose in a line, whatever deals have made of it since. */
function choiceIn([main, ...options]: CartLine): unknown {
  if ('halves' in main) return main.halves.map(choiceIn);
  const { id, selectedVariation, notes } = main as CartProductEntry;
  return [id, selectedVariation, notes || null, options.map((each) => [each.id, each.option_set_id, each.quantity])];
}

/** How a line is paid for: the same dish may stand in the cart both free and at its price. */
function paymentOf([main]: CartLine): unknown {
  const { type, promotion_price, loyaltyPointsUsed } = main as CartProductEntry;
  return [type, promotion_price, loyaltyPointsUsed];
}

/** The row that holds the line which was opened at `row`, or undefined where none does any more. */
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
 * The cart with so many of the edited line in place of the opened row. A discount belongs to the line that it stands
 * behind: the row's own follow it, and it never comes between another line and its discount.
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

/** Where the first line of the opened row stands among the cart's lines. */
export function firstLineOf(cart: readonly CartLine[], opened: CartLine, row: number): number | undefined {
  const at = rowOf(cart, opened, row);
  return at === undefined ? undefined : cart.findIndex(isInRow(groupCart(cart)[at]));
}
