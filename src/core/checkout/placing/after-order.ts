import type { Bill } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import { storeOrderOptions } from '@/core/checkout/order-steps';
import { reportedLine } from '@/core/checkout/row-steps';
import { type CartLine, isItemLine } from '@/core/model/cart';
import { exact } from '@/core/model/money';
import type { ActiveOrder, EarlierTry, OrderPayload, PlacedOrder } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { enableUpsell, filterOrderItems, setActiveOrder, setShowMenu } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import { analytics } from '@/platform/analytics';
import { currency } from '@/platform/currency';
import { activeOrder } from './active-order';
import { withoutOrdered } from './ordered-lines';
import { skipIfItFails } from './purchase';

/** The cart's order at the moment when it was priced. */
export type Frozen = { order: Order; context: OrderContext; bill: Bill };

function reportPurchase(cart: readonly CartLine[], { pos_order_id, order_id }: PlacedOrder, value: number) {
  const items = cart.filter(isItemLine).map((line) => reportedLine(line));
  analytics.log('purchase', { currency, transaction_id: String(pos_order_id || order_id), value, items });
}

/** Taken from the request: an earlier one that was sent again had other figures than the present cart. */
const figuresOf = ({ order, payment }: OrderPayload): Partial<ActiveOrder> => ({
  subtotalPrice: order.sub_total,
  totalOrderPrice: order.total_price,
  discountAmount: exact(order.loyalty_points / 100 + (order.credit ?? 0)),
  paymentMethod: payment.type,
});

function follow(order: ActiveOrder) {
  store.dispatch(setActiveOrder(order));
  store.dispatch(enableUpsell(true));
  if (isExactlyTrue('use_welcome_screen')) store.dispatch(setShowMenu(false));
  // An open checkout would add automatic promotions to the emptied cart.
  navigation.leave('checkout');
  navigation.open('orderStatusModal', { modalMode: true, order });
}

/**
 * Shows the placed order and takes its lines out of the cart. At a kiosk the confirmation screen empties the cart, unless
 * the customer has added more, which is still to be paid.
 */
export async function afterOrder(
  { order, context, bill }: Frozen,
  reply: PlacedOrder,
  sent: OrderPayload,
  otherTry?: EarlierTry,
) {
  skipIfItFails(() => reportPurchase(bill.cart, reply, sent.order.total_price));
  if (context.kiosk) {
    const rest = withoutOrdered(store.getState().orderItems, bill.cart);
    if (rest.some(isItemLine)) {
      store.dispatch(filterOrderItems(rest));
      return navigation.open('kioskPartlyPlaced');
    }
    const { nameForOrder: customerName, emailForReceipt: email } = order.kiosk;
    return navigation.open('kioskOrderConfirmation', { storeName: context.site.name, customerName, email });
  }
  skipIfItFails(() => storeOrderOptions({ ...order, notes: '', spend: { ...order.spend, type: 'cash' } }));
  skipIfItFails(() => follow({ ...activeOrder(order, context, bill, reply), ...figuresOf(sent), otherTry }));
  // The status screen covers the cart before it empties.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  store.dispatch(filterOrderItems(withoutOrdered(store.getState().orderItems, bill.cart)));
}
