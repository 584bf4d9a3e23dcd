import { hasId, type Id } from '@/core/model/id';
import type { LoyaltyScheme } from '@/core/model/loyalty';

/** The punch cards on which a product counts. */
export const punchCardsFor = (
  product: Id,
  category: Id,
  loyalty: readonly LoyaltyScheme[] | undefined,
): LoyaltyScheme[] =>
  (loyalty ?? []).filter(
    ({ type, categories, exclude_products }) =>
      type === 'punchcard' && hasId(categories, category) && !hasId(exclude_products, product),
  );
