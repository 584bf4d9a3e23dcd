import { createSelector } from 'reselect';
import {
  expandSubCategoriesAsCategories,
  filterCategoriesBySelectedMainCategoryId,
  filterCategoriesBySelectedStoreId,
} from '@/core/model/categories';
import { findById, type Id, sameId } from '@/core/model/id';
import { type Category, isAvailableAt, type MenuRow, type MenuSiteEntry, siteEntry } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { isTruthy } from '@/core/theme';

type Restrictions = AppState['categoryRestrictions'];

/** Outside its hours a category is hidden where its rule says so. */
const isHiddenNow = (restrictions: Restrictions, categoryId: Id) => {
  const rule = Array.isArray(restrictions) ? undefined : restrictions.restrictionRules?.[String(categoryId)];
  return Boolean(rule?.restricted) && rule?.restrictionRule === 'hide';
};

/** The categories that the site has at this hour. */
const listMainCategories = (menu: readonly Category[], siteId: Id | null, restrictions: Restrictions) =>
  menu.filter(
    (category) =>
      !isHiddenNow(restrictions, category.id) &&
      isAvailableAt(category, siteId) &&
      category.products?.some((product) => isAvailableAt(product, siteId)),
  );

/** Without a list of order types a record is sold for each of them. */
const isSoldFor = (entry: MenuSiteEntry | undefined, orderType: Id | undefined) =>
  !entry?.available || !entry.order_types || Boolean(entry.order_types[String(orderType)]);

/** What of the menu is sold for an order type at a site; a category without any of it falls away. */
const filterCategoriesAndProductsByOrderType = <T extends Category>(
  categories: readonly T[],
  siteId: Id | null,
  orderType: Id | undefined,
): T[] =>
  categories
    .filter((category) => isSoldFor(siteEntry(category, siteId), orderType))
    .map((category) => ({
      ...category,
      products: category.products?.filter((product) => isSoldFor(siteEntry(product, siteId), orderType)),
    }))
    .filter(({ products }) => products?.length);

const selectedStore = (state: AppState) => state.selectedStore;

const categoriesOf = createSelector(
  [(state: AppState) => state.menu, selectedStore, (state: AppState) => state.categoryRestrictions],
  listMainCategories,
);

/** Every row that the menu can show at the selected site, for the chosen order type. */
export const menuRowsOf = createSelector(
  [categoriesOf, selectedStore, (state: AppState) => state.customerOrderOptions.orderType?.id],
  (categories, siteId, orderType) =>
    filterCategoriesAndProductsByOrderType(
      filterCategoriesBySelectedStoreId(expandSubCategoriesAsCategories(categories), siteId),
      siteId,
      orderType,
    ),
);

/** The categories that have a tab of their own above the rows: those with a row to show. */
export const mainCategoriesOf = createSelector([categoriesOf, menuRowsOf], (categories, rows) =>
  categories.filter(({ id }) => findById(rows, id)),
);

/** The chosen main category while the menu still has it, else the first. */
export const chosenMainCategory = (categories: readonly Category[], chosen: Id | null) =>
  categories.find(({ id }) => sameId(id, chosen)) ?? categories[0];

/** With tabs for the main categories, only the rows of the chosen one show. */
export const rowsToShow = createSelector(
  [
    (rows: MenuRow[]) => rows,
    (_rows, mainCategory: Category | undefined) => mainCategory?.id,
    () => isTruthy('menu,enable_subcategory_tabs'),
  ],
  (rows, mainCategory, byMainCategory) =>
    byMainCategory ? filterCategoriesBySelectedMainCategoryId(rows, mainCategory) : rows,
);
