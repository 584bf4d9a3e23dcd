import type { CartProductEntry } from '@/core/model/cart';
import type { Product } from '@/core/model/menu';
import { navigation } from '@/core/navigation';
import type { OpenedRow } from '@/core/navigation/scenes';
import { store } from '@/core/state/store';
import { onMenu } from './dish';

/**
 * Lets the customer change a dish or a half & half in the cart; the sheet writes it back itself. Answers "remove" where
 * they want the row out instead: `rowOf` then finds it. A dish that has left the menu opens nothing.
 */
export async function editRow(opened: OpenedRow): Promise<'remove' | undefined> {
  const [main] = opened.line;
  const { menu } = store.getState();
  if ('halves' in main) {
    const offered: Product[] = JSON.parse(main.products);
    const products = offered.flatMap(({ id }) => onMenu(menu, id)?.product ?? []);
    return navigation.ask('halfHalf', {
      products,
      subcategories: main.subcategories,
      opened,
    });
  }
  if (onMenu(menu, (main as CartProductEntry).id)) await navigation.ask('updateItem', opened);
}
