/*
 * Presses the card's button with the real store, for a reward that costs 500 coins at site 1; the
 * navigation's question is replaced, so no screen has to answer.
 */
import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { takeClubReward } from './club-reward';

const reward = { id: 'treat', type: 'credit', sites: [{ id: 1, available: true, loyalty_price: 500 }] } as Promotion;

// 499 is one coin short. The guest's sign-up resolves to nothing, so the outcome is undefined.
test.each([
  ['a customer with too few is told', { id: 5, loyalty_points: 499 }, 'coins-lack', []],
  ['a guest signs in by their phone number', false, undefined, [['signUp', expect.objectContaining({ by: 'phone' })]]],
])('where a card of the club costs coins, %s', async (_name, user, outcome, asked) => {
  store.dispatch({ type: 'RESTORE', state: { ...initialState, user, selectedStore: '1' } } as never);
  const ask = jest.spyOn(navigation, 'ask').mockResolvedValue(undefined);
  expect([await takeClubReward(reward), ask.mock.calls]).toEqual([outcome, asked]);
});
