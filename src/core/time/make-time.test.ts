import type { CartLine } from '@/core/model/cart';
import type { MakeTimeRules } from '@/core/model/site';
import { calculateOrderMakeTime } from './make-time';

const pizza = [{ id: 12, category_id: 3 }] as unknown as CartLine;
const credit = [{ deal: true, id: 90 }] as unknown as CartLine;

const rule = (item_id: number | string, time_addition_seconds: number | string) => ({ item_id, time_addition_seconds });

test.each<[string, number | undefined, MakeTimeRules | undefined, CartLine[], number | undefined, number]>([
  ['the minimum', 600, undefined, [pizza], 900, 15],
  ['the queue', 1200, undefined, [], 900, 20],
  ['every unit', 600, { rules: [rule('', 120)] }, [pizza, pizza, credit], 900, 16],
  ['five minutes', 600, { rules: [rule('', 120)], rounding: 5 }, [pizza, pizza, pizza], 900, 15],
  ['five minutes, halves up', 750, { rounding: 5 }, [], 0, 15],
  ['a product and its category', 600, { rules: [rule(12, '300'), rule(3, 300), rule('12', 999)] }, [pizza], 0, 20],
  ['half a minute up', 630, undefined, [], 0, 11],
  ['a site without a queue', undefined, { rules: [rule('', 600)], rounding: 5 }, [pizza], 900, 15],
  ['an unreadable addition', 1200, { rules: [rule('', 'soon')] }, [pizza], 900, 15],
  ['no minimum', 1200, undefined, [], undefined, 20],
  ['nothing known', undefined, undefined, [], undefined, 0],
])('the make time counts %s', (_name, queue_time, make_time_rules, cart, minimum, minutes) => {
  expect(calculateOrderMakeTime(cart, minimum, { queue_time, make_time_rules })).toBe(minutes);
});
