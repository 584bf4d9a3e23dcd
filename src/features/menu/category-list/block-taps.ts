import type { Company } from '@/core/model/company';
import { isAvailableAt, isGroup } from '@/core/model/menu';
import { siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { setProductGroupModal } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { Block } from '@/features/menu/category-block/block-rows';
import { type HalfHalfOffer, halfHalfOffer } from '@/features/menu/category-block/half-half';
import type { ProductTile } from '@/features/menu/product-card/product-tile';

/** Opens what a product needs: its group's members, the half & half builder, or its own sheet. */
export function selectTile(tile: ProductTile, company: Company | null, openHalfHalf: (offer: HalfHalfOffer) => void) {
  const { product, punchCards } = tile;
  if (!product) {
    const { menu, sites, selectedStore } = store.getState();
    openHalfHalf(halfHalfOffer(tile, siteById(sites, selectedStore)?.half_half?.category_id, menu, company));
  } else if (isGroup(product)) {
    store.dispatch(setProductGroupModal({ selectedGroup: product, data: { products: [], company } }));
  } else if (navigation.current() !== 'customiseItem') {
    navigation.open('customiseItem', {
      product,
      company,
      imageUri: product.image || null,
      isPunchcardItem: punchCards,
    });
  }
}

/** Opens the list of all that a category offers. */
export function viewAll({ category, title }: Block, company: Company | null) {
  const { selectedStore } = store.getState();
  const products = category.products ?? [];
  navigation.open('productItems', {
    company,
    categoryID: category.id,
    categoryTitle: title,
    allProducts: products,
    products: products.filter((product) => isAvailableAt(product, selectedStore)),
  });
}
