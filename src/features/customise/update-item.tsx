import { useState } from 'react';
import { withEditedRow } from '@/core/cart/edited-row';
import { selectedSite } from '@/core/catalogue/site';
import { dishAt, onMenu } from '@/core/customise/dish';
import { firstVariation, reopenedOptions } from '@/core/customise/first-options';
import { keptMarks, termsOf } from '@/core/customise/line';
import { variationPrice } from '@/core/customise/price';
import type { CartLine, CartProductEntry } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import { punchCardsFor } from '@/core/model/loyalty';
import type { SceneParams, SceneProps } from '@/core/navigation/scenes';
import { filterOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { useNewTheme } from '@/ui/redraw';
import { DishSheet, type Opening } from './dish-sheet/dish-sheet';
import { editing } from './mode';
import { inShownOrder } from './option-sets/shown-sets';

function openingFor(opened: SceneParams<'updateItem'>): Opening {
  const { menu, selectedStore } = store.getState();
  const [entry, ...held] = opened.line;
  const main = entry as CartProductEntry;
  // What has left the menu since it was tapped has nothing to choose, and can't be applied.
  const { product = { ...main, variations: [], modifiers: [] }, category } = { ...onMenu(menu, main.id) };
  const dish = dishAt(product, selectedStore);
  const half = 'halfOn' in opened;
  const variation = half
    ? dish.variations.find(({ name }) => name === opened.halfOn)
    : (findById(dish.variations, main.selectedVariation) ?? firstVariation(dish));
  const marks = half ? { imageUri: main.imageUri } : { modifiers: product.modifiers, ...keptMarks(main) };
  const site = selectedSite();
  const paidInPoints = Boolean(main.loyaltyPointsUsed);
  return {
    dish,
    image: product.image,
    categoryTitle: category?.name,
    tags: main.tags,
    punchCards: half ? [] : punchCardsFor(main.id, main.category_id, site?.loyalty),
    sets: dish.sets.map((set) => inShownOrder(set, held)),
    first: { variation, options: reopenedOptions(dish, opened.line), notes: main.notes },
    quantity: Number(main.quantity),
    fixedQuantity: half || paidInPoints || (main.promotion_id ?? null) !== null,
    marks,
    terms: { ...termsOf(marks, site), half },
    listPrice: (chosen) => (paidInPoints ? 0 : variationPrice(dish, chosen)),
    title: () => 'Apply changes',
  };
}

/** Changes a row of the cart in its place, or one half of a half & half. */
export function UpdateItem(props: SceneProps<'updateItem'>) {
  useNewTheme();
  const [opening] = useState(() => openingFor(props));
  const writeBack = (edited: CartLine, quantity: number) => {
    if (!('row' in props)) return;
    store.dispatch(
      filterOrderItems(withEditedRow(store.getState().orderItems, props.line, props.row, edited, quantity)),
    );
  };
  const giveBack = 'halfOn' in props ? () => props.close('remove') : undefined;
  return <DishSheet {...opening} mode={editing} write={writeBack} close={props.close} giveBack={giveBack} />;
}
