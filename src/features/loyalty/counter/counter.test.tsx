/*
 * Checks the scenes of the counter against the real store, with the backend's calls replaced by
 * spies. One test closes the redeeming sheet before and after the hand-over and counts its
 * answers; the other reads the receipt while the customer is still being refreshed. Time is faked,
 * so the delays pass only as far as a test moves them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Promotion } from '@/core/model/promotion';
import { setCompany, setSelectedStore, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { loadSheets } from '@/ui/sheet';
import { PayInStoreConfirmed, RedeemInStoreModal } from '.';

const show = (scene: React.ReactNode) => render(<Provider store={store}>{scene}</Provider>);
/**
 * The async form also lets promises settle between timers, and act has React apply the updates
 * they cause.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeAll(loadSheets);

beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(setCompany({ id: 1 } as Company));
  // The same site as in the reward below, so that its price is found.
  store.dispatch(setSelectedStore(7));
  store.dispatch(setUser({ id: 5 }));
});

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

// Each row holds the end of the test's name, the promotion id that the backend answers, and what
// close must be given. Only 9 is the reward's own id; with null the sheet closes without a result.
test.each([
  ['before the hand-over', null, undefined],
  ['right after it', 9, 'redeemed'],
])('the sheet that is closed %s answers once', async (_, id, answer) => {
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 5 });
  jest.spyOn(api, 'checkIn').mockResolvedValue(true);
  jest.spyOn(api, 'getInStorePromotion').mockResolvedValue({ id });
  const close = jest.fn();
  // A price of 0 coins is what makes the row read FREE.
  const reward = { id: 9, name: 'Pastry', sites: [{ id: 7, loyalty_price: 0 }] } as Promotion;
  show(<RedeemInStoreModal reward={reward} close={close} />);
  await pass(2100);
  expect(screen.getByText('FREE')).toBeTruthy();
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await pass(400);
  expect(close.mock.calls).toEqual([[answer]]);
  // Outlasts the 2000 milliseconds for which the sheet lingers, so a leftover timer would show up
  // as a second call.
  await pass(5000);
  expect(close).toHaveBeenCalledTimes(1);
});

test('the receipt stands at once; what the coins unlock waits for the balance, even where that fails', async () => {
  // The third argument of setTimeout is handed to resolve: the refresh succeeds as a promise after
  // a second, but carries a failure.
  jest
    .spyOn(api, 'fetchCustomer')
    .mockReturnValue(new Promise((resolve) => setTimeout(resolve, 1000, 'REQUEST_FAILED')));
  const shots = { quantity: 3, name: 'Shot', price: 1.5, modifiers: [{ quantity: 1, name: 'Decaf', price: 0 }] };
  const items = [{ quantity: 2, name: 'Latte', line_price: 14, modifiers: [shots] }];
  const order = { id: 1, points_earned: '35', order: { items, credit: '2.5', total_price: '11.5' } };
  show(<PayInStoreConfirmed order={order} close={() => {}} />);
  // The text runs together because textContent puts nothing between elements. Decaf costs 0, so it
  // has no brackets, and the space before $14.00 is the one that ends its own line.
  expect(document.body.textContent).toContain('2Latte+ 3 x Shot ($1.50)+ Decaf $14.00Credit-$2.50Total$11.50');
  // With 35 coins earned, the button for an order without coins isn't drawn, so this title can
  // only come from the promotions slider.
  expect(screen.queryByText('Browse Rewards')).toBeNull();
  await pass(1000);
  expect(screen.getByText('Browse Rewards')).toBeTruthy();
});
