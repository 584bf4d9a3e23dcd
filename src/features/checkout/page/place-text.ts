import type { OrderContext } from '@/core/checkout/order-context';
import type { SignedInCustomer } from '@/core/model/customer';
import { isPickup, type OrderType, orderKind } from '@/core/model/order-type';
import ThemeMethods from '@/core/theme';

type Place = Pick<OrderContext, 'site' | 'orderType' | 'address'>;

/** The store that the order is fetched from, or the address that it goes to. */
export function placeText({ site, orderType, address }: Place, { byNickname = false } = {}) {
  if (isPickup(orderType)) return site.name;
  if (!address) return 'No address selected';
  return (byNickname && address.name) || address.shortAddress || address.address;
}

export function orderTypeTitle(orderType: OrderType) {
  if (orderType.type === 'pickup') return 'Pickup From';
  const kind = orderKind(orderType);
  return kind && { pickup: 'Dine In', delivery: 'Delivery To' }[kind];
}

/** The name of a picture as the customer's status has it. */
export const forStatus = (name: string, user: SignedInCustomer) =>
  [name, user ? user.status_id : undefined].filter(Boolean).join('_');

export function getOrderTypeAssetUri({ user, orderType, site }: Pick<OrderContext, 'user' | 'orderType' | 'site'>) {
  const kind = isPickup(orderType) ? 'pickup' : 'delivery';
  const name = forStatus(kind, user);
  return ThemeMethods.getAsset(name) || (name === kind ? site.image : undefined);
}
