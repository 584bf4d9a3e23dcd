import type { Id } from '@/core/model/id';
import { type Product, siteEntry } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { configured, isExactlyTrue } from '@/core/theme';

/** The theme gives these ids as text. */
const isNamedAt = (key: string) => (record: { id: Id }) => String(record.id) === configured(key, '');

/** The one product that checkout offers with a tap, where the brand names one and the site has it. */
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
