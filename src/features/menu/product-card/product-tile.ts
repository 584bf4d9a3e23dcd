import type { Id } from '@/core/model/id';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import type { Product } from '@/core/model/menu';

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
