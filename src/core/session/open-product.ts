import { isGroup, type Product } from '@/core/model/menu';
import { navigation } from '@/core/navigation';
import { setProductGroupModal } from '@/core/state/actions';
import type { ProductGroupData } from '@/core/state/app-state';
import { store } from '@/core/state/store';

/** Opens what a product needs, wherever it was named: a group's members, or its own sheet. The terms go along. */
export function openProduct(product: Product, data: Partial<ProductGroupData> = {}) {
  const { products = [], upsellProducts, ...terms } = data;
  if (isGroup(product)) store.dispatch(setProductGroupModal({ selectedGroup: product, data: { ...data, products } }));
  else navigation.open('customiseItem', { ...terms, product, imageUri: product.image || null });
}
