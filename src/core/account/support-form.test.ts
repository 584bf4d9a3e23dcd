import type { OrderHistoryEntry } from '@/core/model/order';
import type { SupportFormDefinition, SupportFormInput } from '@/core/model/support';
import { answersOf, firstPage, listedForms, missingInputs, offeredOrders, pageOf, submission } from './support-form';

const input = (id: string, page_index: number, type = 'text', required = false): SupportFormInput => ({
  id,
  type,
  required,
  page_index,
});

const formOf = (own: Partial<SupportFormDefinition>) =>
  ({ id: 3, auth_required: false, sites: [], inputs: [], ...own }) as SupportFormDefinition;

const mia = { id: 5, first_name: 'Mia', last_name: '', email: 'mia@example.com', phone: null as never };

test.each([
  ['a guest', false, '7', [1, 3]],
  ['a customer', mia, '7', [1, 2, 3]],
  ['a customer without a site', mia, null, [1, 2]],
] as const)('the forms of %s', (_name, user, site, ids) => {
  const forms = [{ id: 1 }, { id: 2, auth_required: true }, { id: 3, sites: ['7'] }, { id: 4, sites: ['8'] }];
  expect(listedForms(forms.map(formOf), user, site).map(({ id }) => id)).toEqual(ids);
});

test.each([
  ['a customer', mia, ['order', 'note why']],
  ['a guest', false, ['first_name last_name email phone', 'order', 'note why']],
] as const)('the pages of %s', (_name, user, expected) => {
  const listed = formOf({ inputs: [input('note', '1' as never), input('order', 0, 'order_select'), input('why', 1)] });
  firstPage(listed, user);
  const { form, pageIndex } = firstPage(listed, user);
  const pages = expected.map((_, step) => pageOf(form, pageIndex + step));
  expect(pages.map(({ inputs }) => inputs.map(({ id }) => id).join(' '))).toEqual(expected);
  expect(pages.findIndex(({ isLast }) => isLast)).toBe(expected.length - 1);
  expect(pages.flatMap(({ picksOrder }) => picksOrder?.id ?? [])).toEqual(['order']);
});

test('an erased text is sent, but fills no required input; an untouched one is not sent', () => {
  const inputs = [input('erased', 0, 'text', true), input('untouched', 0), input('unseen', 0, 'photo', true)];
  expect(answersOf(inputs, { erased: '' })).toEqual([{ id: 'erased', value: '' }]);
  expect(missingInputs(inputs, { erased: '' }).map(({ id }) => id)).toEqual(['erased', 'unseen']);
});

test.each([
  ['a guest', false, { id: null, first_name: null, last_name: 'King', email: 'typed@example.com', phone: '0411' }],
  ['a customer', mia, { id: 5, first_name: 'Mia', last_name: 'King', email: 'mia@example.com', phone: '0411' }],
] as const)('the contact details of %s go apart from the answers', (_name, user, customer) => {
  const typed = { last_name: 'King', email: 'typed@example.com', order: 9, phone: '0411' };
  const answers = [...Object.entries(typed).map(([id, value]) => ({ id, value })), { id: 'order', value: 10 }];
  expect(submission(formOf({}), answers, user)).toEqual({ form_id: 3, inputs: [{ id: 'order', value: 9 }], customer });
});

const order = (id: number, type: string) => ({ id, order: { type } }) as OrderHistoryEntry;

test.each([
  [['delivery_order_select'], [3, 1]],
  [
    ['delivery_order_select', 'order_select'],
    [3, 2, 1],
  ],
])('%j offers the orders %j', (types, ids) => {
  const orders = [order(1, 'delivery'), order(2, 'pickup'), order(3, 'delivery')];
  const inputs = types.map((type) => input(type, 0, type));
  expect(offeredOrders(orders, inputs).map(({ id }) => id)).toEqual(ids);
});
