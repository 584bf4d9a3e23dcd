import type { Bill } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import { storeOrderOptions } from '@/core/checkout/order-steps';
import { reportedLine } from '@/core/checkout/row-steps';
import { type CartLine, isItemLine } from '@/core/model/cart';
import { exact } from '@/core/model/money';
import type { ActiveOrder, OrderPayload, PlacedOrder, UnansweredTry } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { enableUpsell, filterOrderItems, setActiveOrder, setShowMenu } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import { analytics } from '@/platform/analytics';
import { activeOrder } from './active-order';
import { withoutOrdered } from './ordered-lines';
import { skipIfItFails } from './purchase';

/** The cart's order at the moment when it was priced. */
export type Frozen = { order: Order; context: OrderContext; bill: Bill };

function reportPurchase(cart: readonly CartLine[], { pos_order_id, order_id }: PlacedOrder, value: number) {
  const items = cart.filter(isItemLine).map((line) => reportedLine(line));
  analytics.log('purchase', { currency: 'AUD', transaction_id: String(pos_order_id || order_id), value, items });
}

/** A request that went out again has the figures of its own time. */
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
  // An open checkout would fill the emptied cart with what comes by itself.
  navigation.leave('checkout');
  navigation.open('orderStatusModal', { modalMode: true, order });
}

/** Ends once the ordered lines have left the cart; at a kiosk its thanks take them out, unless more is to be paid. */
export async function afterOrder(
  { order, context, bill }: Frozen,
  reply: PlacedOrder,
  sent: OrderPayload,
  otherTry?: UnansweredTry,
) {
  skipIfItFails(() => reportPurchase(bill.cart, reply, sent.order.total_price));
  if (context.kiosk) {
    const rest = withoutOrdered(store.getState().orderItems, bill.cart);
    if (rest.some(isItemLine)) return void store.dispatch(filterOrderItems(rest));
    const { nameForOrder: customerName, emailForReceipt: email } = order.kiosk;
    return navigation.open('kioskOrderConfirmation', { storeName: context.site.name, customerName, email });
  }
  skipIfItFails(() => storeOrderOptions({ ...order, notes: '', spend: { ...order.spend, type: 'cash' } }));
  skipIfItFails(() => follow({ ...activeOrder(order, context, bill, reply), ...figuresOf(sent), otherTry }));
  // The next screen covers the cart before that empties.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  store.dispatch(filterOrderItems(withoutOrdered(store.getState().orderItems, bill.cart)));
}
