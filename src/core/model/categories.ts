import { type Id, sameId } from './id';
import { type Category, isAvailableAt, isGroup, type MenuRow, type Product } from './menu';

/** Whether a site sells the product by itself, not only within a group. */
export const isOffered = (product: Product, siteId: Id | null) =>
  !product.group_exclusive &&
  isAvailableAt(product, siteId) &&
  (isGroup(product) || Boolean(product.variations?.some((variation) => isAvailableAt(variation, siteId))));

/** The categories in which a site offers anything. */
export const filterCategoriesBySelectedStoreId = <T extends Category>(categories: readonly T[], siteId: Id | null) =>
  categories.filter(({ products }) => products?.some((product) => isOffered(product, siteId)));

/** The rows of one category; all of them while none is chosen. */
export const filterCategoriesBySelectedMainCategoryId = <T extends Category>(
  categories: readonly T[],
  id: Id | null | undefined,
) => categories.filter((category) => id === undefined || id === null || sameId(category.id, id));

/** hot_drinks: Hot Drinks */
const tagTitle = (tag: string) =>
  tag
    .split('_')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

/** The menu's rows: a category with subcategories gives one for each of them instead of its own. */
export const expandSubCategoriesAsCategories = (categories: readonly Category[]): MenuRow[] =>
  categories.flatMap((category): MenuRow[] =>
    category.subcategories?.length
      ? category.subcategories.map((tag) => ({
          ...category,
          list_id: `${category.id}_${tag}`,
          name: tagTitle(tag),
          subcategory: tag,
          products: category.products?.filter(({ tags }) => tags?.includes(tag)) ?? [],
        }))
      : [{ ...category, list_id: category.id }],
  );
