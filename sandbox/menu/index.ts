import { findById } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { ownBowls, pasta, salads } from './bowls';
import { burgers, chicken } from './burgers';
import { catering, feasts, kids, sides } from './extras';
import { breakfast, lunch } from './morning';
import { pizza } from './pizza';
import { categoryRecord } from './records';
import { piecesTitles, sizeIds } from './sizes';
import { drinks, sweets } from './sweets-and-drinks';

export { createHalfHalf } from './pizza';

/** In the menu's order. The first one is sold all day, so that nobody begins with what checkout refuses. */
const categories = {
  pizza,
  breakfast,
  lunch,
  burgers,
  chicken,
  ownBowls,
  salads,
  pasta,
  sides,
  kids,
  feasts,
  sweets,
  drinks,
  catering,
};

type CategoryKey = keyof typeof categories;

/** Ids by name, for whatever speaks of the menu: `ids.margherita`, `ids.categories.pizza`. */
export const ids = {
  categories: Object.fromEntries(Object.entries(categories).map(([key, { id }]) => [key, id])) as Record<
    CategoryKey,
    number
  >,
  sizes: sizeIds,
  ...pizza.ids,
  ...breakfast.ids,
  ...lunch.ids,
  ...burgers.ids,
  ...chicken.ids,
  ...ownBowls.ids,
  ...salads.ids,
  ...pasta.ids,
  ...sides.ids,
  ...kids.ids,
  ...feasts.ids,
  ...sweets.ids,
  ...drinks.ids,
  ...catering.ids,
};

/** Fried chicken is chosen in two steps; the sections' titles by category. */
export const splitSizes = { [chicken.id]: piecesTitles };

/** The whole menu of every site, new records at each call. `pictures` is the address that the pictures lie under. */
export const createMenu = ({ pictures }: { pictures: string }): Category[] => {
  const menu = Object.values(categories).map((each) => categoryRecord(each, pictures));
  const productsOf = ({ id }: { id: number }) => findById(menu, id)?.products ?? [];
  // Breakfast lists the flat white too; it stays a product of the drinks.
  const flatWhite = findById(productsOf(drinks), drinks.ids.flatWhite);
  if (flatWhite) productsOf(breakfast).push(structuredClone(flatWhite));
  return menu;
};
