import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import type { SavedCard, SitePaymentMethod } from '@/core/model/payment';
import { providerFailed } from '@/core/payments/messages';
import { type Choice, newCard } from '@/core/payments/payment-choice';
import { setUser } from '@/core/state/actions';
import type { ToldTry } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { applePay } from '@/platform/apple-pay';
import { PaymentSheet } from './payment-sheet';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));

const visa: SavedCard = { id: 7, brand: 'Visa', last4: '4242', exp_month: 4, exp_year: 2045, default: true };
const cash: SitePaymentMethod = { id: 1, type: 'cash' };

type Opening = { cards?: SavedCard[]; total?: number; guest?: boolean; earlierTry?: ToldTry };

async function open(methods: SitePaymentMethod[], opening: Opening = {}) {
  const { cards = [], total = 8, guest = false, earlierTry } = opening;
  store.dispatch(setUser(!guest && { id: 1, cards }));
  const [onPay, onClosed] = [jest.fn(), jest.fn()];
  function Host({ time }: { time: number }) {
    const [choice, onChoose] = useState<Choice>(newCard);
    const props = { methods, choice, onChoose, onPay, onClosed, onSignIn() {}, onContinueAsGuest() {} };
    const bill = { total, surcharges: [] };
    return <PaymentSheet key={time} {...props} earlierTry={() => earlierTry} bill={bill} asGuest={guest} />;
  }
  const host = (time: number) => (
    <Provider store={store}>
      <Host time={time} />
    </Provider>
  );
  const { rerender } = render(host(1));
  await screen.findByText('Payment', {}, { timeout: 20_000 });
  return { onPay, onClosed, openAgain: () => rerender(host(2)) };
}

const press = (text: string) => fireEvent.click(screen.getByText(text));
const typeInto = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } });

test('a method cannot pay below its minimum', async () => {
  const { onPay } = await open([{ id: 3, type: 'paypal', minimum: '10' }, cash]);
  screen.getByText(/The minimum for this payment method is \$10.00/);
  press('Place order');
  press('Pay with cash');
  press('Place order');
  expect(onPay.mock.calls).toEqual([[{ by: 'cash' }]]);
});

const other = { ...visa, id: 8, last4: '4444', default: false };

test.each([
  ['Ending in 4444', [[{ by: 'saved', card: other }]]],
  ['New credit or debit card', []],
])('no other card pays than "%s", which was chosen before the sheet closed', async (chosen, paid) => {
  const { onPay, openAgain } = await open([{ id: 2, type: 'stripe' }], { cards: [visa, other] });
  press(chosen);
  openAgain();
  press('Place order');
  expect(onPay.mock.calls).toEqual(paid);
});

test('a saved eWAY card wants its code, though the sheet opened on cash, and again after it failed', async () => {
  const { onPay } = await open([cash, { id: 2, type: 'eway' }], { cards: [visa] });
  onPay.mockResolvedValue({ at: 'refused', message: providerFailed });
  press('Ending in 4242');
  press('Place order');
  typeInto('Confirm CVV', '123');
  press('Place order');
  expect(onPay.mock.calls).toEqual([[{ by: 'saved', card: visa, code: '123' }]]);
  await waitFor(() => expect(screen.getByLabelText('Confirm CVV')).toMatchObject({ value: '' }));
  expect(screen.getByLabelText('Confirm CVV').getAttribute('aria-invalid')).toBe('true');
});

test.each([
  ['is sent again without a card', false, 1],
  ['pays for no other one', true, 0],
])('an order that was paid %s', async (_, isOtherOrder, times) => {
  const earlierTry = { type: 'eway', amount: 8, charged: true, isOtherOrder } as const;
  const { onPay } = await open([{ id: 2, type: 'eway' }], { guest: true, earlierTry });
  press('Place order');
  expect(onPay).toHaveBeenCalledTimes(times);
});

test.each([
  [true, 1],
  [false, 0],
])("Square's entry opens for a guest by itself only if it is the default (%s)", async (isDefault, times) => {
  const { onPay } = await open([cash, { id: 2, type: 'square', default: isDefault }], { guest: true });
  expect(onPay).toHaveBeenCalledTimes(times);
  press('Pay with credit or debit card');
  if (!isDefault) {
    expect(onPay).not.toHaveBeenCalled();
    press('Place order');
  }
  await waitFor(() => expect(onPay).toHaveBeenLastCalledWith({ by: 'square' }));
});

test("Square's entry stays closed below the card's minimum", async () => {
  const { onPay } = await open([{ id: 2, type: 'square', default: true, minimum: 10 }, cash], { guest: true });
  press('Pay with credit or debit card');
  press('Place order');
  screen.getByText(/The minimum for this payment method is \$10.00/);
  expect(onPay).not.toHaveBeenCalled();
});

test('a digit that is corrected within the card number leaves the caret where it is', async () => {
  await open([{ id: 2, type: 'stripe' }], { guest: true });
  const field = screen.getByLabelText<HTMLInputElement>('Card Number');
  typeInto('Card Number', '4242424242424242');
  act(() => field.focus());
  const setter = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set;
  setter?.call(field, '42429 4242 4242 4242');
  field.setSelectionRange(5, 5);
  fireEvent.input(field);
  await waitFor(() => expect(field.selectionStart).toBe(6));
  expect(field.value).toBe('4242 9424 2424 2424');
});

test('after a declined card, the digits of the next one stay in its number', async () => {
  await open([{ id: 2, type: 'stripe' }], { guest: true });
  const number = screen.getByLabelText<HTMLInputElement>('Card Number');
  act(() => number.focus());
  typeInto('Card Number', '4000000000000002');
  expect(document.activeElement).toBe(screen.getByLabelText('Expiry'));
  typeInto('Expiry', '0445');
  act(() => number.focus());
  typeInto('Card Number', '4111111111111111');
  expect(document.activeElement).toBe(number);
  typeInto('Card Number', '4111111111111112');
  expect(number.getAttribute('aria-invalid')).toBe('true');
  screen.getByText('Please check the number');
});

test('a device without Apple Pay falls back to another method', async () => {
  jest.spyOn(applePay, 'isSupported').mockResolvedValue(false);
  await open([{ id: 4, type: 'apple_pay', default: true }, cash]);
  await screen.findByRole('radio', { name: 'Pay with cash', checked: true });
  expect(screen.queryByText(/Apple Pay/)).toBeNull();
});

test('an order that costs nothing needs no method, and one that has changed closes the sheet', async () => {
  const { onPay, onClosed } = await open([], { total: 0 });
  onPay.mockResolvedValue({ at: 'refused', needsReview: true });
  press('Place order');
  expect(onPay).toHaveBeenCalledWith({ by: 'free' });
  await waitFor(() => expect(onClosed).toHaveBeenCalled());
});
