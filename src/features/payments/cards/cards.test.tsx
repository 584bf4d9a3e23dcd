import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { SavedCard } from '@/core/model/payment';
import * as eway from '@/core/payments/eway';
import { cardNotAdded } from '@/core/payments/messages';
import { addCard } from '@/core/payments/saved-cards';
import { setCompany, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { AddCardModal } from './add-card-modal';
import { UpdateCard } from './update-card';

const visa: SavedCard = {
  id: 'v',
  brand: 'Visa',
  last4: '4242',
  exp_month: 4,
  exp_year: 2045,
  name: null,
  default: true,
};
const mia = { id: 1, cards: [visa] };
const close = jest.fn();

beforeEach(() => {
  close.mockReset();
  store.dispatch(setCompany({ id: 1, payment_provider: { type: 'stripe', key: 'pk' } } as Company));
  store.dispatch(setUser(mia));
  globalThis.fetch = jest.fn().mockResolvedValue({ status: 200, json: async () => ({ id: 'tok' }) });
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue(mia);
  jest.spyOn(api, 'createCard').mockResolvedValue({ ...visa, id: 'new' });
  jest.spyOn(api, 'updateCard').mockResolvedValue({});
});

const show = (scene: ReactNode) => render(<Provider store={store}>{scene}</Provider>);
const find = (text: string) => screen.findByText(text, {}, { timeout: 20_000 });
const press = async (text: string) => fireEvent.click(await find(text));

async function saveTypedCard() {
  show(<AddCardModal close={close} />);
  await find('Save');
  const texts = { 'Card number': '4242424242424242', Expiry: '0445', CCV: '123', Nickname: 'Work' };
  for (const [label, value] of Object.entries(texts))
    fireEvent.change(screen.getByLabelText(label), { target: { value } });
  await press('Save');
}

test('a new Stripe card gets its nickname and becomes the default', async () => {
  await saveTypedCard();
  await waitFor(() => expect(close).toHaveBeenCalledWith('added'));
  expect(api.createCard).toHaveBeenCalledWith({ company: 1, customer_id: 1, card_token: 'tok', cardName: 'Work' });
  expect(api.updateCard).toHaveBeenCalledWith(expect.objectContaining({ newCard: { default: true, source: 'new' } }));
});

test.each([
  ['createCard', 'Unable to add card', '4242 4242 4242 4242'],
  ['updateCard', 'Refresh Error', ''],
  ['fetchCustomer', 'Refresh Error', ''],
] as const)('when %s fails it says "%s", and only an unsaved card stays typed', async (operation, title, value) => {
  jest.mocked(api[operation]).mockResolvedValue('REQUEST_FAILED');
  await saveTypedCard();
  await find(title);
  await waitFor(() => expect(screen.getByLabelText('Card number')).toMatchObject({ value }));
  expect(close).not.toHaveBeenCalled();
});

test.each([
  ['has it', [visa, { ...visa, id: 7 }], { changed: true }],
  ['lacks it', [visa], { changed: false, message: cardNotAdded }],
])("an eWAY card that the reply doesn't name is judged by the customer's list, which %s", async (_, cards, change) => {
  store.dispatch(setCompany({ id: 1, payment_provider: { type: 'eway', key: 'pk' } } as Company));
  jest.spyOn(eway, 'encryptCard').mockResolvedValue({ number: 'n', cvn: 'c', exp_month: '04', exp_year: '2045' });
  jest.spyOn(api, 'createEwayCard').mockResolvedValue({} as SavedCard);
  jest.mocked(api.fetchCustomer).mockResolvedValue({ ...mia, cards });
  expect(await addCard({ number: '4242 4242 4242 4242', expiry: '04 / 45', code: '123' })).toEqual(change);
});

test("a card isn't saved for whoever has signed in meanwhile", async () => {
  jest.mocked(fetch).mockImplementation(async () => {
    store.dispatch(setUser({ id: 2 }));
    return { status: 200, json: async () => ({ id: 'tok' }) } as Response;
  });
  await saveTypedCard();
  await find('Unable to add card');
  expect(api.createCard).not.toHaveBeenCalled();
});

test('after an unexpected error the screen works again', async () => {
  jest.spyOn(api, 'deleteCard').mockRejectedValue(new Error('broken'));
  show(<UpdateCard item={visa} close={close} />);
  await press('DELETE');
  await find('Unable to remove card');
  await press('Update');
  await waitFor(() => expect(close).toHaveBeenCalled());
  const newCard = { source: 'v', default: true, name: null, exp_month: '04', exp_year: '2045' };
  expect(api.updateCard).toHaveBeenCalledWith({ company: 1, customer_id: 1, newCard });
});
