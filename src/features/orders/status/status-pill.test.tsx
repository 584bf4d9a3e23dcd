import { render } from '@testing-library/react';
import type { ActiveOrder } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import { StatusPill } from './status-pill';

test.each<[OrderType['type'], ActiveOrder['status'], string]>([
  ['pickup', 'DECLINED', 'Order 5Rejected'],
  ['delivery', 'DELIVERING', 'Order 5Track delivery'],
  ['delivery', 'DECLINED', 'Order 5Rejected'],
  ['other', 'PREPARING', 'Order 5'],
  ['other', 'DECLINED', 'Order 5Rejected'],
])('whose order for %s is %s reads "%s"', (type, status, text) => {
  const order = { pos_id: 5, status, orderType: { id: 1, type, order_confirmation_screen: 'order_status' } };
  expect(render(<StatusPill order={order as ActiveOrder} />).container.textContent).toBe(text);
});
