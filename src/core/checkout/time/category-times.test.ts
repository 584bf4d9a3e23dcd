import { sampleTime, sampleTimeContext } from '@/core/fixtures/time-context';
import type { CartLine } from '@/core/model/cart';
import { restrictionRules } from '@/core/time/category-hours';
import { invalidCategory, restrictionOfLine } from './category-times';

const line = (main: object) => [main] as CartLine;
const [pancakes, roast, cola] = [1, 2, 3].map((category_id) => line({ id: 7, category_id }));
const deal = line({ id: 1, deal: true });

const restrictions = restrictionRules(sampleTime('09:00'), [
  { category_id: '1', rule: '', message: 'Until 11am', times: { daily: [{ start: '07:00', end: '11:00' }] } },
  { category_id: '2', rule: '', message: 'Tuesdays', times: { tuesday: [{ start: '07:00', end: '22:00' }] } },
]);

test('lines are marked by the rule of their category, also while it is sold', () => {
  const marks = [pancakes, roast, cola, deal].map((each) => restrictionOfLine(each, restrictions)?.restrictedMessage);
  expect(marks).toEqual(['Until 11am', 'Tuesdays', undefined, undefined]);
  expect(restrictionOfLine(pancakes, [])).toBeUndefined();
});

test.each<[string, CartLine[], string, string | null, number | undefined]>([
  ['breakfast in the morning', [pancakes, cola, deal], '09:00', null, undefined],
  ['breakfast that has ended since the menu was opened', [pancakes, cola], '11:00', null, 1],
  ['breakfast ordered for noon', [pancakes], '09:00', '12:00', 1],
  ['both ordered for tomorrow morning', [pancakes, roast], '20:00', '03-03 08:00', undefined],
  ['both out of their hours', [pancakes, roast, pancakes], '20:00', null, 2],
])('%s', (_name, cart, now, at, expected) => {
  expect(invalidCategory(cart, restrictions, { at: at ? sampleTime(at) : null }, sampleTimeContext(now))).toBe(
    expected,
  );
});
