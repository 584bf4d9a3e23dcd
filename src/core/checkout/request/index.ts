import { promoPoints } from '@/core/cart/cart-total';
import { linesThatCount } from '@/core/checkout/deals/promotions-in-cart';
import type { Bill } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import { dealOf } from '@/core/model/cart';
import { customerId } from '@/core/model/customer';
import type { OrderDetails, OrderPayload } from '@/core/model/order';
import { isDelivery, isPickup, type OrderTypeDataValue } from '@/core/model/order-type';
import { termsAt } from '@/core/model/promotion';
import { isEmpty } from '@/core/setup/order-type-data';
import { calculateOrderMakeTime } from '@/core/time/make-time';
import { clockText, siteTime } from '@/core/time/site-time';
import { statusOf } from '@/core/time/time-context';
import { itemRecords } from './items';
import { PromotionList } from './promotion-list';

/** An order as it is sent, but for what placing adds: its key, the proof of payment and the push token. */
export type PayloadWithoutKey = Omit<OrderPayload, 'idempotency_key'>;

type Prepared = Pick<Order, 'time' | 'contact' | 'notes' | 'kiosk'>;

/** The backend knows a kiosk's card reader by this method. */
const cardReader = { method_id: 2, type: 'stripe' };

function paymentBlock({ total, paymentType, method }: Bill, { kiosk }: OrderContext): OrderPayload['payment'] {
  if (total === 0) return { method_id: 'free', type: 'free', amount: 0 };
  return { ...(kiosk ? cardReader : { method_id: method?.id, type: method?.type ?? paymentType }), amount: total };
}

const isContactless = ({ type }: OrderTypeDataValue) => type === 'contactless_delivery_checkbox';

function deliveryDetails(context: OrderContext): OrderPayload['customer']['delivery_details'] {
  const { address, shortAddress, subpremise, coords, place_id } = context.address ?? {};
  if (!address || !coords) throw new Error('A delivery has no address');
  const { estimate_id } = context.orderType.integration ?? {};
  const contactless = context.typeData.find(isContactless);
  return {
    address,
    short_address: shortAddress,
    subpremise,
    latitude: coords.lat,
    longitude: coords.lng,
    ...(place_id && estimate_id && { place_id, estimate_id }),
    ...(contactless && { contactless: Boolean(contactless.value) }),
  };
}

function customerBlock({ contact, kiosk }: Prepared, context: OrderContext): OrderPayload['customer'] {
  const { firstName = '', lastName = '', email = '', mobile = '' } = contact;
  const [first, ...rest] = kiosk.nameForOrder.trim().split(/ +/);
  return {
    id: customerId(context.user),
    ...(context.kiosk
      ? { first_name: first, last_name: rest.join(' '), email: kiosk.emailForReceipt }
      : { first_name: firstName, last_name: lastName, email }),
    phone: mobile,
    ...(isDelivery(context.orderType) && { delivery_details: deliveryDetails(context) }),
  };
}

export const deliveryFeeOf = ({ delivery }: Bill) => (delivery && !delivery.isFree ? delivery.fee.toFixed(2) : 0);

function itemsAndPromotions(context: OrderContext, { cart, percentageDiscounts }: Bill) {
  const siteId = context.site.id;
  const promotions = new PromotionList(cart, siteId);
  const items = itemRecords(cart, { siteId, promotions });
  for (const deal of linesThatCount(cart, context).flatMap((line) => dealOf(line) ?? [])) {
    const price = deal.type === 'percentage_discount' ? 0 - percentageDiscounts : termsAt(deal, siteId)?.price;
    promotions.add(deal.id, deal.uniqueDealID, { price });
  }
  return { items, promotions: promotions.records };
}

/** What a customer may change between two tries at the same order. */
export function orderDetails(order: Pick<Prepared, 'time' | 'notes'>, context: OrderContext): OrderDetails {
  const { site, orderType, typeData, kiosk } = context;
  const { type, at: chosen } = order.time;
  // While the store is closed there is no time.
  const at = !kiosk && type === 'custom' && chosen && siteTime(chosen, site.timezone);
  return {
    notes: site.accept_order_notes ? order.notes : '',
    type_data: orderType.collect_data
      ? typeData.filter((each) => !isContactless(each) && !isEmpty(each)).map(({ id, value }) => ({ id, value }))
      : undefined,
    make_type: at ? 'scheduled' : 'asap',
    ...(at && { make_date: at.format('DD/MM/YYYY'), make_time: clockText(at) }),
  };
}

/** The bill as the backend takes it. Throws where a line has no price at the site, or a delivery no address. */
export function orderRequest(order: Prepared, context: OrderContext, bill: Bill): PayloadWithoutKey {
  const { site, orderType, zone, kiosk, kioskId } = context;
  const { items, promotions } = itemsAndPromotions(context, bill);
  const surcharges = bill.surcharges.map(({ data: { id, name }, total }) => ({ id, name, price: total }));
  return {
    make_time: calculateOrderMakeTime(bill.cart, statusOf(context).make_time, site) * 60,
    site_id: String(site.id),
    customer: customerBlock(order, context),
    order: {
      ...orderDetails(order, context),
      type: isPickup(orderType) ? 'pickup' : 'delivery',
      type_id: orderType.id,
      sub_total: bill.subtotal,
      total_price: bill.total,
      loyalty_points: bill.points,
      credit: bill.credit,
      promotion_points: promoPoints(bill.cart),
      item_count: items.length,
      items,
      ...(promotions.length > 0 && { promotions }),
      ...(surcharges.length > 0 && { surcharges }),
      ...(isDelivery(orderType) && { delivery_zone_id: zone?.id, delivery_fee: deliveryFeeOf(bill) }),
    },
    payment: paymentBlock(bill, context),
    origin: kiosk ? 'kiosk' : null,
    kiosk_id: kiosk ? (kioskId ?? null) : null,
  };
}
