import type { Bill } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import { deliveryFeeOf } from '@/core/checkout/request';
import { isFreeDeliveryLine } from '@/core/model/cart';
import { exact } from '@/core/model/money';
import type { ActiveOrder, PlacedOrder } from '@/core/model/order';
import { fullAddress } from '@/core/model/site';
import { makeTimeOf } from '@/core/time/time-context';

/** The placed order as the app follows it, with the figures that were sent. */
export function activeOrder(
  { contact, time }: Pick<Order, 'contact' | 'time'>,
  context: OrderContext,
  bill: Bill,
  reply: PlacedOrder,
): ActiveOrder {
  const { site, orderType, address, now } = context;
  return {
    storeName: site.name,
    storeAddress: fullAddress(site),
    deliveryAddress: address?.address ?? '',
    datetime: new Date(),
    customerEmail: contact.email,
    customerFirstName: contact.firstName?.trimEnd(),
    customerPhone: contact.mobile,
    customerSurname: contact.lastName?.trimEnd(),
    orderDateTime: time.at?.toDate() ?? '',
    orderTimeType: time.type,
    orderType,
    makeTime: makeTimeOf(context),
    automaticSurcharges: bill.surcharges,
    percentageDiscounts: bill.percentageDiscounts,
    surchargesTotal: bill.dealSurcharges,
    rounding: bill.rounding,
    subtotalPrice: bill.subtotal,
    totalOrderPrice: bill.total,
    paymentMethod: bill.method?.type ?? bill.paymentType,
    discountAmount: exact(bill.points / 100 + bill.credit),
    deliveryFee: deliveryFeeOf(bill),
    order: bill.cart.filter((line) => !isFreeDeliveryLine(line)),
    site_id: String(site.id),
    portal_id: reply.order_id,
    pos_id: reply.pos_order_id,
    uber_id: reply.uber_order_id,
    firebase_order_id: reply.firebase_order_id,
    firebase_path: reply.firebase_path,
    serverTime: now?.toDate() ?? null,
    timezone: site.timezone,
    readyAt: reply.ready_at,
    points_earned: reply.points_earned,
    order_tracking_url: reply.order_tracking_url,
  };
}
