import type { Company } from '@/core/model/company';
import type { Variation } from '@/core/model/menu';
import type { Dish } from './dish';

// Variations with names such as "Large - Thin" can be chosen part by part.

const separator = ' - ';

export const partsOf = (variation: Variation | undefined) => variation?.name.split(separator) ?? [];

/** A title for each position in the names, with the parts found there. None where the dish is chosen as a whole. */
export function variationSections({ product, variations }: Dish, company: Company | null) {
  const split = company?.split_variation_selection;
  const titles = split?.enabled === true && variations.length > 1 && split.section_titles?.[product.category_id];
  if (!titles) return null;
  const positions = new Map<string, number>();
  for (const [position, part] of variations.flatMap((variation) => [...partsOf(variation).entries()])) {
    if (!positions.has(part)) positions.set(part, position);
  }
  return titles.map((title, at) => ({
    title,
    parts: [...positions.keys()].filter((part) => positions.get(part) === at),
  }));
}

export type VariationSection = NonNullable<ReturnType<typeof variationSections>>[number];

/** The variation that differs from the chosen one in this part alone, where there is one. */
export function withPart(dish: Dish, chosen: Variation | undefined, position: number, part: string) {
  const parts = partsOf(chosen);
  parts[position] = part;
  return dish.variations.find(({ name }) => name === parts.join(separator));
}
