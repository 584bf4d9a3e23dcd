/*
 * Checks how equal cart lines fold into rows and what removing a row leaves. Lines are compared by
 * the JSON text of one unit, so field order and null matter while quantity doesn't.
 */
import type { CartLine } from './cart';
import { groupCart, withoutGroup } from './cart-rows';

/**
 * The array and its main entry are frozen, so code that changed either in place would throw here.
 */
const line = (entry: object, ...options: object[]) =>
  Object.freeze([Object.freeze({ ...entry }), ...options]) as unknown as CartLine;

const a = line({ id: 1, quantity: 1 });
const b = line({ id: 2, quantity: 1 });

test('equal lines are one group, in the order of their first', () => {
  expect(groupCart([a, a, b, a])).toEqual([[{ id: 1, quantity: 3 }], [{ id: 2, quantity: 1 }]]);
  expect(groupCart([])).toEqual([]);
});

test.each<[string, CartLine, CartLine, number]>([
  ['quantity and the mark of an edit don’t count', a, line({ id: 1, quantity: '2', orderItemEdited: true }), 1],
  ['options count', a, line({ id: 1, quantity: 1 }, { id: 9 }), 2],
  ['the order of fields counts', line({ id: 1, size: 2, quantity: 1 }), line({ size: 2, id: 1, quantity: 1 }), 2],
  [
    'a missing field is no null',
    line({ id: 1, quantity: 1, notes: undefined }),
    line({ id: 1, quantity: 1, notes: null }),
    2,
  ],
  ['a field without a value is missing', line({ id: 1, quantity: 1, notes: undefined }), a, 1],
])('%s', (_name, first, second, groups) => {
  expect(groupCart([first, second])).toHaveLength(groups);
});

test('removing a group leaves every other line as one unit', () => {
  const edited = line({ id: 2, quantity: 3, orderItemEdited: true });
  const cart = [a, a, edited, a];
  // The edited line loses its mark and its quantity of 3 becomes 1, which makes it equal to b.
  expect(withoutGroup(cart, 0)).toEqual([b]);
  expect(withoutGroup(cart, 1)).toEqual([a, a, a]);
  // A position without a group gives back the same array, not a copy.
  for (const outside of [2, -1, Number.NaN]) expect(withoutGroup(cart, outside)).toBe(cart);
});
