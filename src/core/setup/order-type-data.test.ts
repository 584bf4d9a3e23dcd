import type { OrderType, OrderTypeDataField } from '@/core/model/order-type';
import { isFilled, valuesFor } from './order-type-data';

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
  expect(valuesFor(orderType).map(({ value }) => value)).toEqual(values);
  expect(isFilled(valuesFor(orderType))).toBe(filled);
});

test('what was entered stays with its own field, and blanks fill nothing', () => {
  const [first, second] = valuesFor(collecting({}, {}));
  const entered = [
    { ...first, value: 'Acme' },
    { ...second, value: '  ' },
  ];
  expect(isFilled(entered)).toBe(false);
  expect(valuesFor(collecting({}, { id: 'other' }), entered).map(({ value }) => value)).toEqual(['Acme', '']);
});
