import { hasId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { OrderType } from '@/core/model/order-type';
import type { SitePaymentMethod } from '@/core/model/payment';
import type { Site } from '@/core/model/site';
import { device } from '@/platform/device';

type Place = { site: Pick<Site, 'payment_methods'>; orderType: Pick<OrderType, 'payment_methods'> };

export const cardProviders = ['eway', 'square', 'stripe'];

/** The site's methods that the order type takes. */
export const paymentMethodsOf = ({ site, orderType: { payment_methods: taken } }: Place) =>
  (site.payment_methods ?? []).filter(({ id }) => !taken?.length || hasId(taken, id));

/** The one method through which cards are taken. */
export const cardMethod = (methods: readonly SitePaymentMethod[]) =>
  cardProviders.flatMap((provider) => methods.filter(({ type }) => type === provider)).at(0);

/** What the customer chooses to pay with a method: "credit_card" for any card provider. */
const paymentTypeOf = ({ type }: SitePaymentMethod) => (cardProviders.includes(type) ? 'credit_card' : type);

/** The method that takes a payment of this type. */
export const methodFor = (paymentType: string, place: Place) =>
  paymentType === 'credit_card'
    ? cardMethod(paymentMethodsOf(place))
    : place.site.payment_methods?.find(({ type }) => type === paymentType);

function preferredType(methods: readonly SitePaymentMethod[]) {
  const usable = methods.filter(({ type }) => type !== 'apple_pay' || device.platform === 'ios');
  const method = usable.find((each) => each.default) ?? usable.at(0);
  return method && paymentTypeOf(method);
}

/** How an order is paid until the customer says otherwise. */
export const defaultPaymentType = (place: Place) => preferredType(paymentMethodsOf(place)) ?? 'credit_card';

/** The same among the methods that take so little. */
export const paymentTypeFor = (total: number, place: Place) =>
  preferredType(paymentMethodsOf(place).filter(({ minimum }) => total >= readAmount(minimum))) ?? 'none_valid';
