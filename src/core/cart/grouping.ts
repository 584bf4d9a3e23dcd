import type { CartLine } from '@/core/model/cart';

/** A cart line as one unit of its own, without the mark of its last edit. */
const asUnit = ([main, ...options]: CartLine): CartLine => {
  const { orderItemEdited: _, ...entry } = main;
  return [{ ...entry, quantity: 1 }, ...options] as CartLine;
};

const asText = (line: CartLine) => JSON.stringify(line);

/**
 * Folds equal lines into one whose quantity counts them, in the order in which they first appear.
 * Every position in the cart that a screen shows or removes is a position in this list.
 */
export function groupCart(cart: readonly CartLine[]): CartLine[] {
  const counts = new Map<string, { line: CartLine; count: number }>();
  for (const line of cart.map(asUnit)) {
    const text = asText(line);
    const group = counts.get(text);
    if (group) group.count += 1;
    else counts.set(text, { line, count: 1 });
  }
  return [...counts.values()].map(({ line: [main, ...options], count }) => [{ ...main, quantity: count }, ...options]);
}

/** The cart without any unit of the group at this position; the other lines stay, each as a unit. */
export function withoutGroup(cart: CartLine[], position: number): CartLine[] {
  const group = groupCart(cart)[position];
  if (!group) return cart;
  const removed = asText(asUnit(group));
  return cart.map(asUnit).filter((line) => asText(line) !== removed);
}
