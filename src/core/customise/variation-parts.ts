import type { Company } from '@/core/model/company';
import { isSoldOutAt, type Variation } from '@/core/model/menu';
import type { Dish } from './dish';

// Variations with names such as "Large - Thin" can be chosen part by part.

const separator = ' - ';

export const partsOf = (variation: Variation | undefined) => variation?.name.split(separator) ?? [];

/** A title for each position in the names, with the parts found there. None where the dish is chosen as a whole. */
export function variationSections({ product, variations }: Dish, company: Company | null) {
  const split = company?.split_variation_selection;
  const titles = split?.enabled === true && variations.length > 1 && split.section_titles?.[product.category_id];
  if (!titles) return null;
  return titles.map((title, at) => ({
    title,
    parts: [...new Set(variations.flatMap((variation) => partsOf(variation)[at] ?? []))],
  }));
}

export type VariationSection = NonNullable<ReturnType<typeof variationSections>>[number];

/** In how many places two names differ. */
function distance(one: Variation, other: Variation | undefined) {
  const [parts, others] = [partsOf(one), partsOf(other)];
  return (parts.length > others.length ? parts : others).filter((_, at) => parts[at] !== others[at]).length;
}

/**
 * What a tap on a part leads to: the variation that differs from the chosen one in it alone, where there is one. A base
 * that comes only in a size of its own brings that size along, or nobody could choose it.
 */
export function withPart({ variations, siteId }: Dish, chosen: Variation | undefined, position: number, part: string) {
  const having = (own: string | undefined) => variations.filter((each) => partsOf(each)[position] === own);
  const closest = having(part).sort((a, b) => distance(a, chosen) - distance(b, chosen));
  if (distance(closest[0], chosen) <= 1) return closest[0];

  const inStock = closest.filter((each) => !isSoldOutAt(each, siteId));
  // No tile leads to a shorter name.
  const before = having(partsOf(chosen)[position]).filter((each) => partsOf(each).length >= partsOf(chosen).length);
  // Where another tap first makes this part available, its tile stays disabled until then.
  const canFollow = inStock.some(
    (each) => distance(each, chosen) === 2 && before.some((between) => distance(between, each) === 1),
  );
  return canFollow ? undefined : (inStock[0] ?? closest[0]);
}
