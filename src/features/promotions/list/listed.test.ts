import type { Promotion } from '@/core/model/promotion';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { filtersOf } from './listed';

test.each([
  [false, ['all_promos', 'pickup', 'delivery']],
  [true, ['all_promos', 'pickup']],
])('promotions for deliveries have a filter of their own unless this is a kiosk (%s)', (enabled, filters) => {
  const promotion = { id: 1, pickup: true, delivery: true, sites: [{ id: 1 }] } as unknown as Promotion;
  const context = { promotions: [promotion], selectedStore: 1, kioskMode: { enabled } } as unknown as PromotionContext;
  expect(filtersOf(context)).toEqual(filters);
});
