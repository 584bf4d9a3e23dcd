import type { OrderType, OrderTypeDataField } from '@/core/model/order-type';
import { isFilled, typeDataOf, typeDataTexts } from './order-type-data';

const collecting = (...fields: Partial<OrderTypeDataField>[]): OrderType => ({
  id: 1,
  type: 'pickup',
  collect_data: true,
  data: fields.map((field, id) => ({ id, name: 'Field', type: 'text', ...field })),
});

test.each<[string, OrderType, (string | boolean)[], boolean]>([
  ['a box that is on by default', collecting({ type: 'checkbox', on_by_default: true }), [true], true],
  ['a box whose default is a text', collecting({ type: 'checkbox', on_by_default: 'true' as never }), [false], true],
  ['a text and a choice', collecting({}, { type: 'data_source' }), ['', ''], false],
  ['a field of an unknown kind', collecting({ type: 'signature' }), [''], false],
  ['fields that are not collected', { ...collecting({}), collect_data: false }, [], true],
])('how %s starts', (_case, orderType, values, filled) => {
  expect(typeDataOf(orderType).map(({ value }) => value)).toEqual(values);
  expect(isFilled(typeDataOf(orderType))).toBe(filled);
});

test('what was entered stays with its own field, and blanks fill nothing', () => {
  const [first, second] = typeDataOf(collecting({}, {}));
  const entered = [
    { ...first, value: 'Acme' },
    { ...second, value: '  ' },
  ];
  expect(isFilled(entered)).toBe(false);
  const changed = typeDataOf(collecting({}, { id: 'other' }), { 1: entered });
  expect(changed.map(({ value }) => value)).toEqual(['Acme', '']);
});

test.each([
  ['has the same table', ['7', '24'], '24'],
  ['has no such table', ['7', '12'], ''],
  ['lists no tables', [], '24'],
])('table 24 at a store that %s', (_case, tables, expected) => {
  const at = (...names: string[]) =>
    collecting({
      name: 'Table number',
      type: 'data_source',
      options: names.map((id) => ({ id, name: `Table ${id}` })),
    });
  const [table] = typeDataOf(at('24'));
  const typeData = typeDataOf(at(...tables), { 1: [{ ...table, value: '24' }] });
  expect(typeData).toMatchObject([{ value: expected }]);
  expect(isFilled(typeData)).toBe(expected !== '');
});

test('what was entered is told as the customer has read it', () => {
  const options = [{ id: 3, name: 'By the window' }];
  const asked = collecting(
    { name: 'Table', type: 'data_source', options },
    { name: 'Guests', type: 'number' },
    { name: 'Cutlery', type: 'checkbox', on_by_default: true },
    { name: 'Candles', type: 'checkbox' },
  );
  const [table, ...others] = typeDataOf(asked);
  expect(typeDataTexts(asked, [{ ...table, value: '3' }, ...others])).toEqual([
    { name: 'Table', text: 'By the window' },
    { name: 'Cutlery', text: 'Yes' },
  ]);
});
