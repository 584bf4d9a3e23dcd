import type { Id } from '@/core/model/id';
import { type Product, siteEntry } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { configured, isExactlyTrue } from '@/core/theme';

/** Whether a record is the one that the theme names under this key. Ids in the theme are text. */
const isNamedAt = (key: string) => (record: { id: Id }) => String(record.id) === configured(key, '');

/** The product that checkout offers to add with one tap, if the theme names one and the site has it in stock. */
export function quickAddProduct({
  menu,
  selectedStore,
}: Pick<AppState, 'menu' | 'selectedStore'>): Product | undefined {
  if (!isExactlyTrue('checkout,quick_add,show')) return undefined;
  const category = menu.find(isNamedAt('checkout,quick_add,category'));
  const product = category?.products?.find(isNamedAt('checkout,quick_add,product'));
  const here = siteEntry(product, selectedStore);
  return here?.available && here.in_stock ? product : undefined;
}
