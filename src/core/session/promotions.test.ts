/*
 * Holds each reply of fetchPromotions back until the test gives it, so that replies can arrive out
 * of order or after the person has gone.
 */
import { api } from '@/core/backend';
import { setUser } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { forgetPerson } from './clear-customer';
import { afterPromotions, refreshPromotions } from './promotions';

let replies: ((reply: unknown) => void)[];

const begin = (state: object) =>
  store.dispatch({ type: 'RESTORE', state: { ...initialState, company: { id: 1 }, ...state } } as never);

const offer = (id: string) => ({ promotions: [{ id }], locked_promotions: [] });

beforeEach(() => {
  replies = [];
  // The replies are numbered in the order of the requests, whatever order they are answered in.
  jest.spyOn(api, 'fetchPromotions').mockImplementation((() => new Promise((give) => replies.push(give))) as never);
});

test('only the newest reply is stored, and whoever waits goes on after it', async () => {
  begin({ user: { id: 5 } });
  const requests = [refreshPromotions(), refreshPromotions()];
  const waiting = jest.fn(() => store.getState().promotions);
  afterPromotions(waiting);
  expect(waiting).not.toHaveBeenCalled();
  // The newer request is answered first. The older one then finds that it has been overtaken and
  // passes on the newest result, so both answer true.
  replies[1](offer('new'));
  replies[0](offer('old'));
  expect(await Promise.all(requests)).toEqual([true, true]);
  expect(waiting).toHaveReturnedWith([{ id: 'new' }]);
  expect(store.getState().promotions).toEqual([{ id: 'new' }]);
});

// The first row changes who is signed in, the second the unlocked promotions of a guest without an
// id. Either change alone must make the reply void.
test.each<[string, object, () => void]>([
  ['a customer who has signed out', { user: { id: 5 } }, () => store.dispatch(setUser(false))],
  ['a guest with a code who has left', { unlockedPromotions: ['own'] }, forgetPerson],
])('the promotions of %s are dropped', async (_name, state, leave) => {
  begin(state);
  const request = refreshPromotions();
  leave();
  replies[0](offer('own'));
  expect(await request).toBe(false);
  expect(store.getState().promotions).toEqual([]);
});
