import { useState } from 'react';
import { selectedSite } from '@/core/catalogue/site';
import { dishAt } from '@/core/customise/dish';
import { firstOptions, firstVariation } from '@/core/customise/first-options';
import { offerMarks, termsOf } from '@/core/customise/line';
import { variationPrice } from '@/core/customise/price';
import type { CartLine } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import { isSoldOutAt } from '@/core/model/menu';
import type { SceneParams, SceneProps } from '@/core/navigation/scenes';
import { updateOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import { useNewTheme } from '@/ui/redraw';
import { DishSheet, type Opening } from './dish-sheet/dish-sheet';
import { adding } from './mode';
import { inShownOrder } from './option-sets/shown-sets';

export function openingFor(offer: SceneParams<'customiseItem'>): Opening {
  const { product, imageUri = null, halfOn, surcharge } = offer;
  const { menu, selectedStore } = store.getState();
  const dish = dishAt(product, selectedStore, offer);
  const half = halfOn !== undefined;
  const marks = { imageUri, ...offerMarks(offer) };
  const variation = half ? dish.variations.find(({ name }) => name === halfOn) : firstVariation(dish);
  const isFree = marks.charge === false;
  const terms = { ...termsOf(marks, selectedSite()), surcharge, half };
  const promoted = product.type === 'promotional_product' ? terms.promotionPrice : undefined;
  const soldOut = isSoldOutAt(product, selectedStore) ? 'Not Available' : undefined;
  return {
    dish,
    image: imageUri,
    categoryTitle: findById(menu, product.category_id)?.name,
    tags: isExactlyTrue('product,hide_tags') ? [] : product.tags,
    punchCards: offer.isPunchcardItem,
    sets: dish.sets.map((set) => inShownOrder(set)),
    first: { variation, options: firstOptions(dish) },
    quantity: 1,
    fixedQuantity: half || offer.hideQuantity === true,
    marks,
    terms,
    listPrice: (chosen) => (isFree ? 0 : (surcharge ?? promoted ?? variationPrice(dish, chosen))),
    title: (quantity) => (half ? 'Add half' : `Add${quantity > 1 ? ` ${quantity}` : ''} to order`),
    refusal: offer.notEnoughPoints ? 'Insufficient points' : soldOut,
  };
}

function addToCart(line: CartLine, quantity: number) {
  for (let unit = 0; unit < quantity; unit += 1) store.dispatch(updateOrderItems(line));
}

/** A product of the menu becomes lines of the cart, or one half of a half & half. */
export function CustomiseItem({ close, ...offer }: SceneProps<'customiseItem'>) {
  useNewTheme();
  const [opening] = useState(() => openingFor(offer));
  return <DishSheet {...opening} mode={adding} write={addToCart} close={close} />;
}
