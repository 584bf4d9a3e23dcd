import { onMenu } from '@/core/customise/dish';
import { isRemoval } from '@/core/customise/options';
import { type CartLine, halfHalfOf, productOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Message } from '@/core/model/checkout-message';
import { findById } from '@/core/model/id';
import { isSoldOutAt } from '@/core/model/menu';
import type { OrderContext } from './order-context';

/** A size or an option that sold out after it was chosen. The dish stays in the cart: another choice may mend it. */
export function soldOutPart(cart: readonly CartLine[], { menu, site }: OrderContext): Message | undefined {
  for (const dish of cart.flatMap((line) => halfHalfOf(line)?.halves ?? [line])) {
    const main = productOf(dish);
    const product = main && onMenu(menu, main.id)?.product;
    if (!product) continue;
    const [, ...options] = dish;
    const chosen = options
      .filter((option) => !isRemoval(option))
      .map(({ option_set_id, id }) => findById(findById(product.modifiers, option_set_id)?.items, id));
    const variation = findById(product.variations, main.selectedVariation);
    const part = [product, variation, ...chosen].find((record) => isSoldOutAt(record, site.id));
    if (part) {
      return {
        title: `${plainText(part.name)} is sold out`,
        body: `Please change ${plainText(main.name)} in your order, or remove it.`,
      };
    }
  }
}
