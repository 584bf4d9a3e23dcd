import { hasId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { OrderType } from '@/core/model/order-type';
import { type CardProvider, isCard, type PaymentType, type SitePaymentMethod } from '@/core/model/payment';
import type { Site } from '@/core/model/site';
import { device } from '@/platform/device';

type Place = { site: Pick<Site, 'payment_methods'>; orderType: Pick<OrderType, 'payment_methods'> };

export const cardProviders: readonly CardProvider[] = ['eway', 'square', 'stripe'];

/** The site's methods that the order type takes. */
export const paymentMethodsOf = ({ site, orderType: { payment_methods: taken } }: Place) =>
  (site.payment_methods ?? []).filter(({ id }) => !taken?.length || hasId(taken, id));

/** The one method through which cards are taken. */
export const cardMethod = (methods: readonly SitePaymentMethod[]) =>
  cardProviders.flatMap((provider) => methods.filter(({ type }) => type === provider)).at(0);

export const isCardProvider = (type: string): type is CardProvider =>
  cardProviders.some((provider) => provider === type);

const paymentTypeOf = ({ type }: SitePaymentMethod): PaymentType => (isCardProvider(type) ? 'credit_card' : type);

/** The method that takes a payment of this type. */
export const methodFor = (paymentType: string, place: Place) =>
  isCard(paymentType)
    ? cardMethod(paymentMethodsOf(place))
    : place.site.payment_methods?.find(({ type }) => type === paymentType);

/** Whether an order of this type can be paid that way at the site. */
export const isOffered = (paymentType: PaymentType, place: Place) =>
  paymentMethodsOf(place).some(
    (method) => paymentTypeOf(method) === (isCard(paymentType) ? 'credit_card' : paymentType),
  );

function preferredType(methods: readonly SitePaymentMethod[]) {
  const usable = methods.filter(({ type }) => type !== 'apple_pay' || device.platform === 'ios');
  const method = usable.find((each) => each.default) ?? usable.at(0);
  return method && paymentTypeOf(method);
}

/** How an order is paid until the customer chooses otherwise. */
export const defaultPaymentType = (place: Place): PaymentType =>
  preferredType(paymentMethodsOf(place)) ?? 'credit_card';

/** The same among the methods whose minimum the total reaches, if there are any. */
export const paymentTypeFor = (total: number, place: Place): PaymentType =>
  preferredType(paymentMethodsOf(place).filter(({ minimum }) => total >= readAmount(minimum))) ??
  defaultPaymentType(place);
