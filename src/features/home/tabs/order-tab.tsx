import { useSelector } from 'react-redux';
import type { AppState } from '@/core/state/app-state';
import { region } from '@/core/theme/region';
import { places } from '@/features/home/places';
import type { MenuHostProps } from '@/features/menu/menu-screen/product-types';
import { loadedLater } from '@/ui/loaded-later';

const ProductTypes = loadedLater<MenuHostProps>(
  async () => (await import('@/features/menu/menu-screen/product-types')).ProductTypes,
);

/** Whether it is settled at which site the customer orders: they chose it, or there is only one around. */
export const isSiteSettled = ({ userSelectedLocalStore, sites }: Pick<AppState, 'userSelectedLocalStore' | 'sites'>) =>
  userSelectedLocalStore || sites.filter(({ country }) => country === region).length === 1;

/** Whether the order tab has the menu to show, or a map of the sites. */
const showsMenu = (state: AppState) => !places.StoreSelectorMapView || isSiteSettled(state);

export function OrderTab(props: MenuHostProps) {
  const hasMenu = useSelector(showsMenu);
  const { StoreSelectorMapView } = places;
  if (hasMenu) return <ProductTypes {...props} />;
  return StoreSelectorMapView && <StoreSelectorMapView {...props} />;
}
