import { reportAddedToCart } from '@/core/cart/added-to-cart';
import { defaultVariation, menuDisplayPrice } from '@/core/cart/display-price';
import type { CartProductEntry } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { isAvailableAt, isGroup, isSoldOutAt, type Product } from '@/core/model/menu';
import { updateOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';
import type { ProductTile } from './product-tile';

/** As long as the picture flies to the cart. */
const flight = 800;

const underWay = new Set<Id>();

/** The size that the card stands for. */
function cardSize({ variations }: Product) {
  const { selectedStore } = store.getState();
  return defaultVariation((variations ?? []).filter((each) => isAvailableAt(each, selectedStore)));
}

/**
 * Whether a kiosk puts the product into the cart from its card, since there is nothing to choose. Where the card's size
 * is sold out, the customer chooses another.
 */
export const canQuickAdd = ({ product, isSoldOut, unavailable }: ProductTile): boolean =>
  !isTruthy('hide_quick_add') &&
  product !== null &&
  !product.modifiers?.length &&
  !isGroup(product) &&
  !isSoldOut &&
  !isSoldOutAt(cardSize(product), store.getState().selectedStore) &&
  unavailable === null;

/** Adds one unit of the product's default variation, once its picture has flown to the cart. */
export function onAdd(product: Product, showAnimation: () => void) {
  const { selectedStore } = store.getState();
  const variation = cardSize(product);
  const value = menuDisplayPrice(product, selectedStore, 'category-block') ?? 0;
  reportAddedToCart({ product, variation, value, quantity: 1 });
  if (underWay.has(product.id)) return;

  underWay.add(product.id);
  showAnimation();
  const entry: CartProductEntry = {
    ...product,
    modifiers: [],
    variations: variation ? [variation] : [],
    categoryID: product.category_id,
    ...(variation && { selectedVariation: variation.id }),
    quantity: 1,
    notes: null,
  };
  setTimeout(() => {
    underWay.delete(product.id);
    store.dispatch(updateOrderItems([entry]));
  }, flight);
}
