import type { DeliveryDetails } from '@/core/model/address';
import { sameId } from '@/core/model/id';
import { isPickup, type OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { SceneParams } from '@/core/navigation/scenes';
import { type CustomerOrderOptions, uncheckedContact } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { withLoader } from './loader';
import { followSite, refreshSites, setOrderOptions, storeSite } from './site';

/** How and where the customer wants to order. */
export type OrderSetup = {
  orderType: OrderType;
  selectedDeliveryDetails: DeliveryDetails | null;
  selectedSite: Site;
};

const same = (a: unknown, b: unknown) => JSON.stringify(a ?? null) === JSON.stringify(b ?? null);

/** The order in preparation in its new setup: its contact details are to be checked again, its one-time card is gone. */
export const orderOptionsFor = (
  current: CustomerOrderOptions,
  { orderType, selectedDeliveryDetails }: Omit<OrderSetup, 'selectedSite'>,
): CustomerOrderOptions => ({
  paymentType: current.paymentType,
  orderType,
  orderTime: current.orderTime,
  orderTimeType: current.orderTimeType,
  orderNotes: current.orderNotes,
  firstName: current.firstName,
  lastName: current.lastName,
  mobile: current.mobile,
  email: current.email,
  ...uncheckedContact,
  singleUseCardLastFour: '',
  singleUseCardToken: '',
  selectedDeliveryDetails: isPickup(orderType) ? current.selectedDeliveryDetails : selectedDeliveryDetails,
});

/** Stores what the customer chose. The app is covered while that asks the backend for something. */
export async function saveOrderSetup(setup: OrderSetup) {
  const before = store.getState();
  const { orderType, selectedDeliveryDetails } = before.customerOrderOptions;
  const movesSite = !sameId(setup.selectedSite.id, before.selectedStore);
  const movesAddress = !same(setup.selectedDeliveryDetails, selectedDeliveryDetails);
  if (!movesSite && !movesAddress && same(setup.orderType, orderType)) return;

  if (movesSite) storeSite(setup.selectedSite, setup.orderType);
  const { customerOrderOptions } = store.getState();
  const options = orderOptionsFor(customerOrderOptions, setup);
  if (!same(options, customerOrderOptions)) setOrderOptions(options);
  if (movesSite || movesAddress)
    await withLoader(() => Promise.all([movesSite && followSite(), movesAddress && refreshSites()]));
}

/** Asks how and where the customer wants to order. The sheet stores what they chose. */
export const askOrderSetup = async (how: SceneParams<'orderType'> = {}) =>
  (await navigation.ask('orderType', how)) ?? 'cancelled';
