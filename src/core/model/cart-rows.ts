import type { CartLine } from './cart';

/** A cart line as one unit of its own, without the mark of its last edit. */
export function asUnit(line: CartLine): CartLine {
  const [main, ...options] = line;
  if (main.quantity === 1 && !('orderItemEdited' in main)) return line;
  const { orderItemEdited: _, ...entry } = main;
  return [{ ...entry, quantity: 1 }, ...options] as CartLine;
}

/** An edited line carries all of its dish's option sets, and no line is ever changed in place. */
const texts = new WeakMap<CartLine, string>();

function unitText(line: CartLine) {
  const text = texts.get(line) ?? JSON.stringify(asUnit(line));
  texts.set(line, text);
  return text;
}

/** Whether a line is one of those that a row of the cart stands for. */
export const isInRow = (row: CartLine) => (line: CartLine) => unitText(line) === unitText(row);

/**
 * Folds equal lines into one whose quantity counts them, in the order in which they first appear.
 * Every position in the cart that a screen shows or removes is a position in this list.
 */
export function groupCart(cart: readonly CartLine[]): CartLine[] {
  const counts = new Map<string, { line: CartLine; count: number }>();
  for (const line of cart) {
    const text = unitText(line);
    const group = counts.get(text);
    if (group) group.count += 1;
    else counts.set(text, { line: asUnit(line), count: 1 });
  }
  return [...counts.values()].map(({ line: [main, ...options], count }) => [{ ...main, quantity: count }, ...options]);
}

/** The cart without any unit of the group at this position; the other lines stay, each as a unit. */
export function withoutGroup(cart: CartLine[], position: number): CartLine[] {
  const group = groupCart(cart)[position];
  return group ? cart.filter((line) => !isInRow(group)(line)).map(asUnit) : cart;
}
