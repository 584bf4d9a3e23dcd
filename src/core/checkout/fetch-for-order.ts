import { api } from '@/core/backend';
import { refreshMenu } from '@/core/catalogue/menu';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Id } from '@/core/model/id';
import { isPickup } from '@/core/model/order-type';
import { type Site, siteById } from '@/core/model/site';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import type { CustomerOrderOptions } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { followSiteTheme } from '@/core/theme/refresh';
import { serverClock } from '@/core/time/server-clock';

type Asked = {
  /** Who makes the order, and how it is wanted: the order in preparation, unless told otherwise. */
  siteId?: Id | null;
  options?: CustomerOrderOptions;
  /** `fetchMenu` where the menu that is held is known to be wrong. */
  menu?: () => Promise<unknown>;
};

type Fetched = {
  /** "gone": the backend has answered, and the site takes no orders any more. */
  site?: Site | 'gone';
  /** Everything has come that an order can't be priced without. */
  isComplete: boolean;
};

async function fetchSite({ siteId, options }: Required<Omit<Asked, 'menu'>>) {
  const { company } = store.getState();
  if (!company) return undefined;
  const sites = await withRequestTimeout(
    api.fetchSites({
      company: company.id,
      orderOptions: options,
      ignoreUber: isPickup(options.orderType),
      siteId,
      customer_id: signedInId(),
      source: 'checkout',
    }),
  );
  if (!Array.isArray(sites)) return undefined;
  const site = siteById(sites, siteId);
  return site?.order_types ? site : 'gone';
}

async function fetchAll({ siteId, options, menu = refreshMenu }: Asked): Promise<Fetched> {
  const { selectedStore, customerOrderOptions } = store.getState();
  const clock = withRequestTimeout(serverClock.ask());
  const [site, hasPromotions, hasTime] = await Promise.all([
    fetchSite({ siteId: siteId ?? selectedStore, options: options ?? customerOrderOptions }),
    refreshPromotions(),
    clock,
    refreshCustomer(),
    clock.then(() => withRequestTimeout(menu())),
    followSiteTheme(),
  ]);
  return { site, isComplete: hasTime === true && (inKiosk() || (typeof site === 'object' && hasPromotions)) };
}

/**
 * Fetches all that an order is judged and priced by: staff may have changed any of it a moment ago. Customer, promotions,
 * menu and clock go into the store, and the site is answered. What gets no answer in time stays as it was.
 */
export const fetchForOrder = (asked: Asked = {}) =>
  fetchAll(asked).catch((cause): Fetched => {
    console.warn('The order could not be brought up to date', cause);
    return { isComplete: false };
  });
