import { customerId, type SignedInCustomer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { OrderHistoryEntry } from '@/core/model/order';
import type { SupportAnswer, SupportFormDefinition, SupportFormInput } from '@/core/model/support';

const contactPage = -1;

/** A guest's request can't be answered without them. */
const contactInputs: SupportFormInput[] = [
  { id: 'first_name', type: 'first_name', name: 'Contact details', description: 'Your first name' },
  { id: 'last_name', type: 'last_name', name: '', description: 'Your last name' },
  { id: 'email', type: 'email', name: '', description: 'Your email address' },
  { id: 'phone', type: 'number', name: '', description: 'Your phone number' },
].map((input) => ({ ...input, required: true, page_index: contactPage }));

export const listedForms = (forms: readonly SupportFormDefinition[], user: SignedInCustomer, site: string | null) =>
  forms.filter(
    ({ auth_required, sites }) => (!auth_required || user) && (!sites?.length || sites.some((id) => id === site)),
  );

/** A form as it is opened: a guest begins with their contact details. */
export const firstPage = (form: SupportFormDefinition, user: SignedInCustomer) =>
  user
    ? { form, pageIndex: 0, inputs: [] }
    : { form: { ...form, inputs: [...form.inputs, ...contactInputs] }, pageIndex: contactPage, inputs: [] };

/** `picksOrder` is the input that a chosen order answers; such a page shows nothing else. */
export function pageOf(form: SupportFormDefinition, index: number) {
  const inputs = form.inputs.filter(({ page_index }) => Number(page_index) === index);
  return {
    inputs,
    picksOrder: inputs.find(({ type }) => type === 'order_select' || type === 'delivery_order_select'),
    isLast: !form.inputs.some(({ page_index }) => Number(page_index) > index),
  };
}

/** What was entered on one page, by input. One that was never touched is absent. */
export type PageValues = Partial<Record<string, Id>>;

export const missingInputs = (inputs: readonly SupportFormInput[], values: PageValues) =>
  inputs.filter(({ id, required }) => required && (values[id] ?? '') === '');

export const answersOf = (inputs: readonly SupportFormInput[], values: PageValues): SupportAnswer[] =>
  inputs.flatMap(({ id }) => (values[id] === undefined ? [] : [{ id, value: values[id] }]));

/** The orders that a page offers, the latest first. */
export function offeredOrders(orders: readonly OrderHistoryEntry[], inputs: readonly SupportFormInput[]) {
  const takesAll = inputs.some(({ type }) => type === 'order_select');
  return orders.filter(({ order }) => takesAll || order.type === 'delivery').reverse();
}

/** What is sent. Of two answers to one input the first counts, and a customer's record beats what they typed. */
export function submission(form: SupportFormDefinition, answers: readonly SupportAnswer[], user: SignedInCustomer) {
  const answerTo = (input: string) => answers.find(({ id }) => id === input);
  const detail = (name: 'first_name' | 'last_name' | 'email' | 'phone') =>
    (user ? user[name] : null) || (answerTo(name)?.value.toString() ?? null);
  return {
    form_id: form.id,
    inputs: answers.filter((each) => each === answerTo(each.id) && !contactInputs.some(({ id }) => id === each.id)),
    customer: {
      id: customerId(user),
      first_name: detail('first_name'),
      last_name: detail('last_name'),
      email: detail('email'),
      phone: detail('phone'),
    },
  };
}
