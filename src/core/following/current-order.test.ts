import type { ActiveOrder } from '@/core/model/order';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { currentOrder } from './current-order';

const now = Date.UTC(2026, 4, 4, 12);

const order = (status: string, minutesAgo: number | null) =>
  ({ status, readyAtTime: minutesAgo === null ? null : String(now / 1000 - minutesAgo * 60) }) as ActiveOrder;

test.each<[string, ActiveOrder, number | undefined, boolean]>([
  ['completed 119 minutes ago', order('COMPLETED', 119), undefined, true],
  ['completed 121 minutes ago', order('COMPLETED', 121), undefined, false],
  ['the same with a longer time', order('COMPLETED', 121), 180, true],
  ['a time of 0 counts as none', order('COMPLETED', 30), 0, true],
  ['completed at an unknown time', order('COMPLETED', null), undefined, true],
  ['declined 119 minutes ago', order('DECLINED', 119), undefined, true],
  ['declined 121 minutes ago', order('DECLINED', 121), undefined, false],
  ['long overdue', order('PREPARING', 600), undefined, true],
])('the order that home and menu speak of: %s', (_case, followed, banner_timeout, stays) => {
  store.dispatch(updateTheme({ config: { order_status: { banner_timeout } } }));
  expect(currentOrder([followed], now)).toBe(stays ? followed : undefined);
});
