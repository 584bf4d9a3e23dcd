import {
  type CartEntry,
  type CartLine,
  type DealStamps,
  type ItemLine,
  isItemLine,
  productOf,
} from '@/core/model/cart';

// Stamps are the fields by which a deal marks the entries that it covers (`DealStamps`). Cart rows group equal lines by
// their JSON text, so a removed stamp's field is deleted, not emptied, and the other fields keep their order.

function unstamped<Entry extends DealStamps>(entry: Entry, isIncluded = false): Entry {
  const { hasMatch, promotion_id, loyalty_id, uniqueDealID, combo_element_index, charge_for_modifiers, ...own } = entry;
  if (isIncluded) own.charge = false;
  else delete own.charge;
  return own as Entry;
}

/**
 * Removes the stamps of a deal from a line. Without `deal`, removes those that belong to no deal: a promotional
 * price's.
 */
export function withoutStamps(line: ItemLine, deal?: string): ItemLine {
  const [main, ...options] = line;
  const isOfOtherDeal = ({ uniqueDealID }: DealStamps) => Boolean(uniqueDealID) && uniqueDealID !== deal;
  const included = options
    .flatMap(({ quantity, includedModifier }, at) => (quantity > 0 && !includedModifier ? at : []))
    .slice(0, Math.max(0, productOf(line)?.included_ingredients ?? 0));
  return [
    isOfOtherDeal(main) ? main : unstamped(main),
    ...options.map((option, at) =>
      isOfOtherDeal(option) ? option : unstamped(option, option.includedModifier || included.includes(at)),
    ),
  ];
}

export const holds = (line: CartLine, deal: string) => line.some((entry: CartEntry) => entry.uniqueDealID === deal);

/** Removes a deal or reward from the cart. The items that it covered stay, at their own price. */
export const unbind = (cart: readonly CartLine[], deal: string): CartLine[] =>
  cart.flatMap((line): CartLine[] => {
    if (!holds(line, deal)) return [line];
    return isItemLine(line) ? [withoutStamps(line, deal)] : [];
  });

/** Removes every deal and reward for which `goes` is true, and stamps that no deal of the cart accounts for. */
export function unbindAll(cart: readonly CartLine[], goes: (line: CartLine) => boolean): CartLine[] {
  const staying = new Set(cart.filter((line) => !isItemLine(line) && !goes(line)).map(([main]) => main.uniqueDealID));
  const stamped = new Set(cart.flatMap((line) => line.flatMap(({ uniqueDealID }) => uniqueDealID ?? [])));
  return [...stamped].filter((deal) => !staying.has(deal)).reduce(unbind, [...cart]);
}

export const withFreeOptions = ([main, ...options]: ItemLine): ItemLine => [
  main,
  ...options.map((option) => ({ ...option, charge: false })),
];
