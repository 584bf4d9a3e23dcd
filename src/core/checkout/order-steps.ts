import { sameCart } from '@/core/cart/same-cart';
import { fittingOrderType, setOrderOptions } from '@/core/catalogue/site';
import type { Live } from '@/core/lifetime/live';
import type { CartLine } from '@/core/model/cart';
import type { Message } from '@/core/model/checkout-message';
import { sameId } from '@/core/model/id';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { isConverted, promotedBy } from '@/core/promotions/promotional-product';
import { orderOptionsFor } from '@/core/setup/order-setup';
import { filterOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { crowdedOut } from './deals/crowded-out';
import type { Order } from './order';
import { orderContextOf } from './order-context';
import { orderableLines } from './orderable-lines';
import { settle } from './settle';

/** The record of an order, as its screen holds it. */
export type LiveOrder = Pick<Live<Order>, 'get' | 'set'>;

const orderTypeGone = (site: Site, gone: OrderType, next: OrderType | undefined): Message => ({
  title: 'Your order has changed',
  body: [
    `${site.name} doesn't take orders for ${gone.name} any more.`,
    next && `Yours is now for ${next.name}. Please check it before you pay.`,
  ]
    .filter(Boolean)
    .join(' '),
});

const siteGone: Message = {
  title: 'Unable to place order',
  body: "This store doesn't take orders any more.",
};

/**
 * Takes over the site as it was fetched for the order, with its own record of the order type and the newest quote.
 * Answers what the customer is told where the site is gone, or no longer has their order type.
 */
export function takeSite(order: LiveOrder, site: Site | 'gone'): Message | undefined {
  if (site === 'gone') return siteGone;
  order.set({ site });
  const options = store.getState().customerOrderOptions;
  const before = options.orderType;
  const orderType = fittingOrderType(site, before);
  if (orderType && JSON.stringify(orderType) !== JSON.stringify(before)) setOrderOptions({ ...options, orderType });
  return sameId(before.id, orderType?.id) ? undefined : orderTypeGone(site, before, orderType);
}

/** Whether a promotion's product that the customer has added since the last settling doesn't stay in the cart. */
function losesProduct(added: readonly CartLine[], settled: readonly CartLine[], lastSettled: readonly CartLine[]) {
  return added.some((line) => {
    const id = isConverted(line) ? undefined : promotedBy(line);
    const countIn = (cart: readonly CartLine[]) => cart.filter((each) => sameId(promotedBy(each), id)).length;
    return id !== undefined && countIn(added) > Math.max(countIn(settled), countIn(lastSettled));
  });
}

/**
 * Updates the promotions in the store's cart, and the points and credit that the order spends. Answers the notice of a
 * product or a deal that the customer loses by it.
 */
export function settleOrder(order: LiveOrder): Message | undefined {
  const before = order.get();
  const state = store.getState();
  const context = orderContextOf(before, state);
  if (!context) return undefined;
  const { cart, spend, deals } = settle(before, context, state.orderItems);
  if (spend !== before.spend || deals !== before.deals) order.set({ spend, deals });
  if (cart !== state.orderItems) store.dispatch(filterOrderItems(cart));
  if (losesProduct(state.orderItems, cart, before.deals.lastSettled)) return invalidLines;
  return crowdedOut(state.orderItems, cart, { ...context, spend, deals }, before.deals.lastSettled);
}

const invalidLines: Message = {
  title: 'Invalid products found',
  body: 'Items in your cart have changed or are no longer available. These items have been removed. We apologise for any inconvience.',
};

/** Takes out of the store's cart what can't be ordered any more; answers the notice of it. */
export function dropInvalidLines(order: Order): Message | undefined {
  const state = store.getState();
  const context = orderContextOf(order, state);
  if (!context) return undefined;
  const { cart, removed } = orderableLines(state.orderItems, context);
  if (!sameCart(cart, state.orderItems)) store.dispatch(filterOrderItems(cart));
  return removed ? invalidLines : undefined;
}

/** Notes and contact details are the next order's too; its time and the way to pay are chosen anew. */
export function storeOrderOptions({ contact, notes, spend }: Pick<Order, 'contact' | 'notes' | 'spend'>) {
  const stored = store.getState().customerOrderOptions;
  const { orderType, selectedDeliveryDetails = null } = stored;
  const options = {
    ...orderOptionsFor(stored, { orderType, selectedDeliveryDetails }),
    paymentType: spend.type,
    orderTime: 'asap',
    orderTimeType: 'asap',
    orderNotes: notes,
    firstName: contact.firstName?.trimEnd(),
    lastName: contact.lastName?.trimEnd(),
    mobile: contact.mobile,
    email: contact.email,
  };
  if (JSON.stringify(options) !== JSON.stringify(stored)) setOrderOptions(options);
}
