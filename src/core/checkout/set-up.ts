import { api } from '@/core/backend';
import { promoPoints } from '@/core/cart/cart-total';
import { withRequestTimeout } from '@/core/lifetime/within';
import { productOf } from '@/core/model/cart';
import type { Message } from '@/core/model/checkout-message';
import { pointsOf } from '@/core/model/customer';
import { isDelivery } from '@/core/model/order-type';
import { filterOrderItems } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { lacksDriver } from './button-disabled';

export const setUpFailed: Message = {
  title: 'Something went wrong',
  body: 'We were unable to fetch some information',
};

/** Where the order is made and where it goes. What was fetched for one destination says nothing of another. */
export function destination() {
  const { selectedStore, customerOrderOptions } = store.getState();
  const { orderType, selectedDeliveryDetails } = customerOrderOptions;
  // A delivery partner's quote is part of the order type. Its number is a new one each time.
  const delivery = isDelivery(orderType) && [orderType.id, lacksDriver(orderType), selectedDeliveryDetails];
  return JSON.stringify([selectedStore, delivery]);
}

export async function fetchAlerts() {
  const { company } = store.getState();
  if (!company || inKiosk()) return undefined;
  const alerts = await withRequestTimeout(api.getAlerts(company.id));
  return Array.isArray(alerts) ? alerts : undefined;
}

/** What is bought with points leaves the cart, all of it, where the customer can't pay for all of it. */
export function dropUnaffordable() {
  const { orderItems, user } = store.getState();
  if (promoPoints(orderItems) > pointsOf(user))
    store.dispatch(filterOrderItems(orderItems.filter((line) => !productOf(line)?.loyaltyPointsUsed)));
}
