/*
 * Takes orders and reports on them. A new order goes to placeOrder with the customer's account, or
 * with undefined for a guest. Status and review find an order by its id alone, so they also work
 * for guests, while the history needs the signed-in customer.
 */
import { sameId } from '@/core/model/id';
import type { OrderPayload } from '@/core/model/order';
import { placeOrder } from '../ordering/place-order';
import { statusReply } from '../ordering/progress';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { given, ownAccount, routes } from './routes';

export const orders = (sandbox: Sandbox) => {
  const orderOf = (id: string) => {
    const order = sandbox.records.orders.find(({ entry }) => sameId(entry.id, id));
    if (!order) throw new Refusal('INVALID_ORDER', 'There is no such order.');
    return order;
  };
  return routes()
    .post('/company/:company/orders', async (c) => {
      const payload = await c.req.json<OrderPayload>();
      const { id } = payload.customer;
      // A null id means a guest. Any other id must belong to whoever is signed in, or ownAccount
      // refuses before an order is placed.
      return c.json(placeOrder(sandbox, payload, id === null ? undefined : ownAccount(sandbox, c, id)));
    })
    .get('/company/:company/orders/:order/status', (c) => c.json(statusReply(orderOf(c.req.param('order')))))
    .post('/company/:company/orders/:order/review', async (c) => {
      const order = orderOf(c.req.param('order'));
      // A second review replaces the first.
      order.review = await c.req.json();
      return c.json({ received: true });
    })
    .get('/company/:company/customer/:customer/orders', (c) => {
      const id = given(c.req.param('customer'));
      // For a guest the path holds the text null, which given turns into undefined. The answer is
      // an empty history, not a refusal.
      if (!id) return c.json({ orders: [] });
      const { customer } = ownAccount(sandbox, c, id);
      // Compares with the id from the account, not with the one from the path, which is a text and
      // could fail a strict comparison.
      const own = sandbox.records.orders.filter(({ customer_id }) => customer_id === customer.id);
      return c.json({ orders: own.map(({ entry }) => entry) });
    });
};
