import { useSelector } from 'react-redux';
import { chooseSite } from '@/core/catalogue/site';
import type { Site } from '@/core/model/site';
import { enterOrderSession } from '@/core/setup/order-session';
import { sitesAround } from '@/core/sites/around';
import type { AppState } from '@/core/state/app-state';
import type { MenuHostProps } from '@/features/menu/menu-screen/product-types';
import { loadedLater } from '@/ui/loaded-later';

const ProductTypes = loadedLater<MenuHostProps>(
  async () => (await import('@/features/menu/menu-screen/product-types')).ProductTypes,
);

const StoreSelectorMapView = loadedLater<{ onChangeSite: (site: Site) => void }>(
  async () => (await import('@/features/order-setup/sites/store-selector-map-view')).StoreSelectorMapView,
);

/** Whether it is settled at which site the customer orders: they chose it, or there is only one around. */
const isSiteSettled = ({ userSelectedLocalStore, sites }: AppState) =>
  userSelectedLocalStore || sitesAround(sites).length === 1;

/** The order begins here: the menu that follows doesn't ask for the site again. */
function settle(site: Site) {
  enterOrderSession();
  void chooseSite(site, { settles: true });
}

/** The menu, or a map of the sites until one is settled. */
export function OrderTab(props: MenuHostProps) {
  return useSelector(isSiteSettled) ? <ProductTypes {...props} /> : <StoreSelectorMapView onChangeSite={settle} />;
}
