import { halfHalfEntry, halfHalfRange } from '@/core/customise/half-half';
import { lineOf, termsOf } from '@/core/customise/line';
import { chosenEntry, entryOf, type Options } from '@/core/customise/options';
import type { CartLine } from '@/core/model/cart';
import { sameId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { Site } from '@/core/model/site';
import { type DishMatch, type ItemMatch, lostSwaps, type OptionMatch } from './menu-match';

const times = <T>(count: number, make: () => T) => Array.from({ length: count }, make);

/** A cart entry for each unit of an option. A half's record holds half the quantity that was chosen. */
export function entriesOf({ record, offer }: OptionMatch, isHalf: boolean): Options {
  if (!offer) return [];
  const { set, item } = offer;
  const units = Math.round(readAmount(record.quantity) * (isHalf ? 2 : 1));
  const option_set_name = set.name;
  return times(Math.abs(units), () =>
    units > 0 ? chosenEntry(set, item, { option_set_name }) : entryOf(set, item, { option_set_name, quantity: -1 }),
  );
}

function dishLine(found: DishMatch, site: Site, { half = false, notes }: { half?: boolean; notes?: string | null }) {
  const { dish, variation } = found;
  if (!dish || !variation) return undefined;
  // Without its replacement the default is back, so the record of its removal goes too.
  const lost = lostSwaps(found);
  const options = found.options
    .filter(({ offer }) => !lost.some(({ record }) => sameId(record.modifier_list_id, offer?.set.id)))
    .flatMap((option) => entriesOf(option, half));
  const terms = { ...termsOf({}, site), half };
  return lineOf(dish, { variation, options, notes }, terms, { imageUri: dish.product.image || null });
}

function halvesLine(halves: DishMatch[], site: Site): CartLine | undefined {
  const [first, second] = halves.map((half) => dishLine(half, site, { half: true }));
  const { products = [], subcategories } = halves.at(-1)?.category ?? {};
  return first && second && [halfHalfEntry(halfHalfRange(products, site, { subcategories }), [first, second])];
}

/** Cart lines at today's prices, one for each unit; none if the site lacks the product or its variation. */
export const linesOf = (found: ItemMatch, site: Site, notes?: string | null): CartLine[] =>
  times(Math.max(1, readAmount(found.record.quantity)), () =>
    found.halves ? halvesLine(found.halves, site) : dishLine(found, site, { notes }),
  ).filter((line) => line !== undefined);

export const validLines = (items: readonly ItemMatch[], site: Site) =>
  items.filter(({ isValid }) => isValid).flatMap((found) => linesOf(found, site));
