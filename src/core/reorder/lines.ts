import { halfHalfEntry, halfHalfRange } from '@/core/customise/half-half';
import { lineOf, termsOf } from '@/core/customise/line';
import { chosenEntry, entryOf, type Options } from '@/core/customise/options';
import type { CartLine } from '@/core/model/cart';
import { sameId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { Site } from '@/core/model/site';
import { type Found, type FoundDish, type FoundOption, lostSwaps } from './found';

const times = <T>(count: number, make: () => T) => Array.from({ length: count }, make);

/** An entry for each unit. The record of a half holds half of what was chosen. */
export function entriesOf({ record, offer }: FoundOption, isHalf: boolean): Options {
  if (!offer) return [];
  const { set, item } = offer;
  const units = Math.round(readAmount(record.quantity) * (isHalf ? 2 : 1));
  const option_set_name = set.name;
  return times(Math.abs(units), () =>
    units > 0 ? chosenEntry(set, item, { option_set_name }) : entryOf(set, item, { option_set_name, quantity: -1 }),
  );
}

function dishLine(found: FoundDish, site: Site, { half = false, notes }: { half?: boolean; notes?: string | null }) {
  const { dish, variation } = found;
  if (!dish || !variation) return undefined;
  // Where nothing takes a default's place, the default stays.
  const lost = lostSwaps(found);
  const options = found.options
    .filter(({ offer }) => !lost.some(({ record }) => sameId(record.modifier_list_id, offer?.set.id)))
    .flatMap((option) => entriesOf(option, half));
  const terms = { ...termsOf({}, site), half };
  return lineOf(dish, { variation, options, notes }, terms, { imageUri: dish.product.image || null });
}

function halvesLine(halves: FoundDish[], site: Site): CartLine | undefined {
  const [first, second] = halves.map((half) => dishLine(half, site, { half: true }));
  const { products = [], subcategories } = halves.at(-1)?.category ?? {};
  return first && second && [halfHalfEntry(halfHalfRange(products, site, { subcategories }), [first, second])];
}

/** A line for each unit, at today's prices; none where the site lacks the product or its variation. */
export const linesOf = (found: Found, site: Site, notes?: string | null): CartLine[] =>
  times(Math.max(1, readAmount(found.record.quantity)), () =>
    found.halves ? halvesLine(found.halves, site) : dishLine(found, site, { notes }),
  ).filter((line) => line !== undefined);

export const validLines = (items: readonly Found[], site: Site) =>
  items.filter(({ isValid }) => isValid).flatMap((found) => linesOf(found, site));
