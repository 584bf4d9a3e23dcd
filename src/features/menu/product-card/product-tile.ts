import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { type LoyaltyScheme, punchCardsFor } from '@/core/model/loyalty';
import { isSoldOutAt, type Product } from '@/core/model/menu';
import type { Site } from '@/core/model/site';

/** A product as its card shows it. Worked out once for a menu and a site, so that cards only draw. */
export type ProductTile = {
  id: Id;
  /** None for the half & half item, which isn't on the menu. */
  product: Product | null;
  title: string;
  description: string;
  image: string;
  tags: readonly string[];
  price: string | null;
  isSoldOut: boolean;
  /** For which order types it is sold, where the chosen one isn't among them. */
  unavailable: string | null;
  /** On which it counts. */
  punchCards: LoyaltyScheme[];
};

/** What every card shows of a product; the price depends on where the card stands. */
export const describe = (product: Product, category: Id, site: Site | undefined) => ({
  id: product.id,
  product,
  title: plainText(product.name),
  description: plainText(product.description),
  image: product.image ?? '',
  tags: product.tags ?? [],
  isSoldOut: isSoldOutAt(product, site?.id),
  punchCards: punchCardsFor(product.id, category, site?.loyalty),
});
