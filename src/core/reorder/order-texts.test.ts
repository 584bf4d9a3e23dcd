import type { OrderHistoryEntry } from '@/core/model/order';
import { orderTitle, outcomeText, placedAt } from './order-texts';

const to = (short_address: string) => ({
  customer: { delivery_details: { short_address, address: '1 High St, Kew, Australia' } },
});

test.each([
  ['delivery', to('1 High St'), 'Delivery to 1 High St', '$24.50 - Completed '],
  ['delivery', to(''), 'Delivery to 1 High St, Kew', '$24.50 - Completed '],
  ['in_store', { payment: { status: 'refunded' } }, 'In-store at Fitzroy', '$24.50 - Completed - Refunded'],
  [
    'table',
    { payment: { status: 'partially_refunded' } },
    'Pickup from Fitzroy',
    '$24.50 - Completed - Partially Refunded',
  ],
])('an order of the type %s with %j', (type, own, title, outcome) => {
  const entry = {
    time: new Date(2026, 2, 4, 13, 5).getTime() / 1000,
    order_status: 'COMPLETED',
    site: { name: 'Fitzroy' },
    order: { type, total_price: '24.5' },
    ...own,
  } as OrderHistoryEntry;
  expect([orderTitle(entry), placedAt(entry), outcomeText(entry)]).toEqual([title, '4 Mar 2026 1:05pm', outcome]);
});
