import type { CartLine } from '@/core/model/cart';
import { firstLineOf, rowOf, withEditedRow } from './edited-row';

const line = (name: string, more = {}) =>
  [{ id: name.charCodeAt(0), name, selectedVariation: 1, quantity: 1, notes: null, ...more }] as unknown as CartLine;
const deal = (name: string, type: string) => line(name, { deal: true, type, uniqueDealID: name });
const [a, b, c] = ['A', 'B', 'C'].map((name) => line(name));
const freeA = line('A', { type: 'promotional_product', promotion_price: 0 });
const bound = (name: string, uniqueDealID: string) => line(name, { uniqueDealID });
const off = (name: string) => deal(name, 'scoped_dollar_discount');

test.each<[string, CartLine[], CartLine, number, number, string]>([
  ['all lines of the row go', [a, b, a], a, 0, 3, 'XXXB'],
  ['a free delivery counts as a row', [deal('f', 'free_delivery'), a, b], a, 1, 1, 'fXB'],
  ['the row has moved', [b, c], c, 2, 1, 'BX'],
  ['the row is gone', [a, b], c, 1, 1, 'AB'],
  ['a deal has stamped it since', [a, bound('B', '1')], line('B', { notes: '' }), 1, 1, 'AX'],
  ['its discount follows it', [a, a, b, bound('C', '1'), off('1')], bound('C', '1'), 2, 2, 'AAXX1B'],
  ["it doesn't part another line from its discount", [a, a, a, bound('B', '1'), off('1'), c, b], b, 4, 1, 'AAAB1XC'],
])('an edit where %s', (_, cart, opened, row, quantity, after) => {
  const edited = withEditedRow(cart, opened, row, line('X'), quantity);
  expect(edited.map(([{ name }]) => name).join('')).toBe(after);
});

test('the free one and the paid one of a dish are told apart, whatever their numbers were', () => {
  expect([rowOf([a, freeA], freeA, 0), rowOf([freeA, a], a, 0), rowOf([b, a], freeA, 0)]).toEqual([1, 1, 1]);
});

test('a row is not a position among the lines', () => {
  expect(firstLineOf([a, a, b, b], b, 1)).toBe(2);
});
