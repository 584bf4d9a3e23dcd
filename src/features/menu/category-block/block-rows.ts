import { isOffered } from '@/core/model/categories';
import type { CategoryRestrictionRule } from '@/core/model/category-restrictions';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import type { MenuRow, Product } from '@/core/model/menu';
import type { HalfHalfSettings } from '@/core/model/site';
import ThemeMethods, { configured } from '@/core/theme';
import type { ProductTile } from '@/features/menu/product-card/product-tile';
import { isShown } from '@/ui/look';
import { blockLook } from './block-look';
import { halfHalfIn, halfHalfTile } from './half-half';
import { type BlockLayout, blockLayout } from './layout';
import { type MenuPlace, productTile } from './product-tiles';

/** One category on the menu: what its rows share. */
export type Block = {
  category: MenuRow;
  /** By which the theme's styles are looked up. All categories that have none of their own share one, and one look. */
  lookId: Id;
  title: string;
  description: string;
  /** When it can be ordered. */
  restriction: string;
  layout: BlockLayout;
  /** Bowls to build on a kiosk: a product over the whole width, without a price. */
  isBYOB: boolean;
  isKiosk: boolean;
  /** The products that it offers; a brand may show only the first of them. */
  products: Product[];
  hasMore: boolean;
};

/** A category takes several rows of the list, so that each is small and quickly drawn. */
export type BlockRow = { key: string; block: Block; isFirst: boolean; isLast: boolean; content: RowContent };

export type RowContent = { kind: 'heading' | 'view-all' } | TilesContent;

export type TilesContent = {
  kind: 'products' | 'carousel';
  /** Worked out when the row is first drawn. */
  tiles: () => ProductTile[];
  hasFirstTile: boolean;
  hasLastTile: boolean;
};

const once = <T>(make: () => T) => {
  let made: T | undefined;
  return () => {
    made ??= make();
    return made;
  };
};

type Entry = Product | HalfHalfSettings;

const isHalfHalf = (entry: Entry): entry is HalfHalfSettings => 'enabled' in entry;

/** What stands in the block: the products up to the brand's limit, and the half & half item at one end. */
function blockEntries(row: MenuRow, products: Product[], limit: number, place: MenuPlace): Entry[] {
  const halfHalf = halfHalfIn(row, products, place);
  if (!halfHalf) return products.slice(0, limit);
  const isLast = ThemeMethods.getConfig('category,half_half_position') === 'bottom';
  return isLast ? [...products.slice(0, limit), halfHalf] : [halfHalf, ...products.slice(0, Math.max(0, limit - 1))];
}

export function blockRows(
  category: MenuRow,
  restriction: CategoryRestrictionRule | undefined,
  place: MenuPlace,
  windowWidth: number,
): BlockRow[] {
  const isBYOB = place.isKiosk && category.slug === 'build-your-own-bowl';
  const products = (category.products ?? []).filter((product) => isOffered(product, place.siteId));
  const limit = configured('category,product_limit', Number.POSITIVE_INFINITY);
  const layout = blockLayout({ category: category.id, windowWidth, isBYOB });
  const block: Block = {
    category,
    lookId: ThemeMethods.singlesOut(category.id) ? category.id : 'any',
    title: plainText(category.name),
    description: plainText(category.description),
    restriction: restriction?.restrictedMessage ?? '',
    layout,
    isBYOB,
    isKiosk: place.isKiosk,
    products,
    hasMore: products.length > limit,
  };

  const entries = blockEntries(category, products, limit, place);
  const tile = (entry: Entry) =>
    isHalfHalf(entry) ? halfHalfTile(entry, place) : productTile(entry, category, place, isBYOB);
  const perRow = layout.isHorizontal ? Math.max(1, entries.length) : layout.columns;
  const contents: RowContent[] = [{ kind: 'heading' }];
  for (let at = 0; at < entries.length; at += perRow) {
    const here = entries.slice(at, at + perRow);
    contents.push({
      kind: layout.isHorizontal ? 'carousel' : 'products',
      tiles: once(() => here.map(tile)),
      hasFirstTile: at === 0,
      hasLastTile: at + perRow >= entries.length,
    });
  }
  if (block.hasMore && isShown(blockLook(block.lookId).footer)) contents.push({ kind: 'view-all' });

  return contents.map((content, at) => ({
    key: `${category.list_id}:${at}`,
    block,
    isFirst: at === 0,
    isLast: at === contents.length - 1,
    content,
  }));
}
