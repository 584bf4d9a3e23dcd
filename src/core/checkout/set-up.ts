import { api } from '@/core/backend';
import { promoPoints } from '@/core/cart/cart-total';
import { refreshMenu } from '@/core/catalogue/menu';
import { fittingOrderType, setOrderOptions } from '@/core/catalogue/site';
import { withRequestTimeout } from '@/core/lifetime/within';
import { productOf } from '@/core/model/cart';
import type { Message } from '@/core/model/checkout-message';
import type { SiteAlert } from '@/core/model/company';
import { pointsOf } from '@/core/model/customer';
import { isDelivery, isPickup } from '@/core/model/order-type';
import { type Site, siteById } from '@/core/model/site';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import { filterOrderItems } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';

export const setUpFailed: Message = {
  title: 'Something went wrong',
  body: 'We were unable to fetch some information',
};

/** Where the order is made and where it goes. What was fetched for one destination says nothing of another. */
export function destination() {
  const { selectedStore, customerOrderOptions } = store.getState();
  const { orderType, selectedDeliveryDetails } = customerOrderOptions;
  // A delivery partner's quote is part of the order type.
  return JSON.stringify([selectedStore, isDelivery(orderType) && [orderType, selectedDeliveryDetails]]);
}

async function fetchSite() {
  const { company, customerOrderOptions, selectedStore } = store.getState();
  if (!company) return undefined;
  const sites = await withRequestTimeout(
    api.fetchSites({
      company: company.id,
      orderOptions: customerOrderOptions,
      ignoreUber: isPickup(customerOrderOptions.orderType),
      siteId: selectedStore,
      customer_id: signedInId(),
      source: 'checkout',
    }),
  );
  const site = Array.isArray(sites) ? siteById(sites, selectedStore) : undefined;
  return site?.order_types ? site : undefined;
}

async function fetchAlerts() {
  const { company } = store.getState();
  const alerts = company && (await withRequestTimeout(api.getAlerts(company.id)));
  return Array.isArray(alerts) ? alerts : undefined;
}

type Fetched = {
  site?: Site;
  alerts?: SiteAlert[];
  /** Everything has come that the order can't be priced without. */
  isComplete: boolean;
};

async function fetchAll(): Promise<Fetched> {
  void refreshCustomer();
  const clock = withRequestTimeout(serverClock.ask());
  const menu = clock.then(() => withRequestTimeout(refreshMenu()));
  if (inKiosk()) {
    await menu;
    return { isComplete: (await clock) === true };
  }
  const [site, alerts, hasPromotions, hasTime] = await Promise.all([
    fetchSite(),
    fetchAlerts(),
    refreshPromotions(),
    clock,
    menu,
  ]);
  return { site, alerts, isComplete: site !== undefined && hasPromotions && hasTime === true };
}

/** Brings customer, clock, promotions and menu up to date, and answers what only this order holds. */
export const fetchForOrder = () =>
  fetchAll().catch((cause): Fetched => {
    console.warn('Checkout could not be set up', cause);
    return { isComplete: false };
  });

/** The fetched site's own record of the order type, with its quote, takes the place of the held one. */
export function takeOrderTypeOf(site: Site) {
  const options = store.getState().customerOrderOptions;
  const orderType = fittingOrderType(site, options.orderType);
  if (orderType && JSON.stringify(orderType) !== JSON.stringify(options.orderType))
    setOrderOptions({ ...options, orderType });
}

/** What is bought with points leaves the cart, all of it, where the customer can't pay for all of it. */
export function dropUnaffordable() {
  const { orderItems, user } = store.getState();
  if (promoPoints(orderItems) > pointsOf(user))
    store.dispatch(filterOrderItems(orderItems.filter((line) => !productOf(line)?.loyaltyPointsUsed)));
}
