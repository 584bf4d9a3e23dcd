import { isGroup, type Product } from '@/core/model/menu';
import { includedPrice } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { setProductGroupModal } from '@/core/state/actions';
import type { ProductGroupData } from '@/core/state/app-state';
import { store } from '@/core/state/store';

/** Opens what a product needs, wherever it was named: a group's members, or its own sheet. The terms go along. */
export function openProduct(product: Product, data: Partial<ProductGroupData> = {}) {
  const { products = [], upsellProducts, comboPrices, ...terms } = data;
  const surcharge = includedPrice(comboPrices?.[product.id]);
  if (isGroup(product)) store.dispatch(setProductGroupModal({ selectedGroup: product, data: { ...data, products } }));
  else navigation.open('customiseItem', { ...terms, surcharge, product, imageUri: product.image || null });
}
