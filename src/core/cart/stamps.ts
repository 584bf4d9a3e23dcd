import {
  type CartEntry,
  type CartLine,
  type DealStamps,
  type ItemLine,
  isItemLine,
  productOf,
} from '@/core/model/cart';

// Equal lines make one row, and are compared as text. So a stamp is taken off by deleting its field, and what stays
// keeps its place among the fields.

function unstamped<Entry extends DealStamps>(entry: Entry, isIncluded = false): Entry {
  const { hasMatch, promotion_id, loyalty_id, uniqueDealID, combo_element_index, charge_for_modifiers, ...own } = entry;
  if (isIncluded) own.charge = false;
  else delete own.charge;
  return own as Entry;
}

/** The line without a deal's stamps; without a deal named, without those of a promotional price. */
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

/** The cart without a deal or reward; what it covered stays, at its own price. */
export const unbind = (cart: readonly CartLine[], deal: string): CartLine[] =>
  cart.flatMap((line): CartLine[] => {
    if (!holds(line, deal)) return [line];
    return isItemLine(line) ? [withoutStamps(line, deal)] : [];
  });

/** The cart without the deals and rewards that go, and without stamps whose deal has left it. */
export function unbindAll(cart: readonly CartLine[], goes: (line: CartLine) => boolean): CartLine[] {
  const staying = new Set(cart.filter((line) => !isItemLine(line) && !goes(line)).map(([main]) => main.uniqueDealID));
  const stamped = new Set(cart.flatMap((line) => line.flatMap(({ uniqueDealID }) => uniqueDealID ?? [])));
  return [...stamped].filter((deal) => !staying.has(deal)).reduce(unbind, [...cart]);
}

export const withFreeOptions = ([main, ...options]: ItemLine): ItemLine => [
  main,
  ...options.map((option) => ({ ...option, charge: false })),
];
