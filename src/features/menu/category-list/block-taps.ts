import { openProduct } from '@/core/catalogue/open-product';
import { findById } from '@/core/model/id';
import { isAvailableAt } from '@/core/model/menu';
import { siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { store } from '@/core/state/store';
import type { Block } from '@/features/menu/category-block/block-rows';
import type { ProductTile } from '@/features/menu/product-card/product-tile';

/** Opens what a product needs: its group's members, the half & half builder, or its own sheet. */
export function selectTile(tile: ProductTile) {
  if (tile.product) return openProduct(tile.product, { isPunchcardItem: tile.punchCards });
  const { menu, sites, selectedStore } = store.getState();
  const category = findById(menu, siteById(sites, selectedStore)?.half_half?.category_id);
  navigation.open('halfHalf', { products: category?.products ?? [] });
}

/** Opens the list of all that a category offers. */
export function viewAll({ category, title }: Block) {
  const { selectedStore } = store.getState();
  const products = category.products ?? [];
  navigation.open('productItems', {
    categoryID: category.id,
    categoryTitle: title,
    allProducts: products,
    products: products.filter((product) => isAvailableAt(product, selectedStore)),
  });
}
