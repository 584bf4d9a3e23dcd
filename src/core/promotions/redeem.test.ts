import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { RedeemResult } from '@/core/model/promotion';
import { forgetPerson } from '@/core/session/clear-customer';
import { setCompany, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { type Claim, redeem } from './redeem';

const granting = (...types: string[]): RedeemResult => ({
  rewards: types.map((type) => ({ id: 'gift', type, name: 'Gift' })),
});

const answering = (reply: RedeemResult | 'REQUEST_FAILED') => jest.spyOn(api, 'redeemReward').mockResolvedValue(reply);

async function redeemed(claim: Claim = { code: 'GIFT' }) {
  const outcome = redeem(claim);
  await jest.advanceTimersByTimeAsync(500);
  return outcome;
}

beforeEach(() => {
  jest.useFakeTimers();
  forgetPerson();
  store.dispatch(setCompany({ id: 1 } as Company));
  store.dispatch(setUser({ id: 7 }));
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue({ promotions: [], locked_promotions: [] });
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 7, credit: 5 });
});

afterEach(() => jest.restoreAllMocks());

test.each([
  ['promotion', 1, 0],
  ['free_delivery', 1, 0],
  ['points', 0, 1],
  ['loyalty_points', 0, 1],
  ['credit', 0, 1],
  ['credits', 0, 1],
  ['list_access', 0, 0],
])('a reward of the type %s is granted, and what it changes is fetched', async (type, promotions, customer) => {
  answering(granting(type));
  expect(await redeemed()).toEqual(granting(type));
  expect(api.fetchPromotions).toHaveBeenCalledTimes(promotions);
  expect(api.fetchCustomer).toHaveBeenCalledTimes(customer);
  expect(store.getState().unlockedPromotions).toEqual([]);
});

test.each<[RedeemResult | 'REQUEST_FAILED', object]>([
  ['REQUEST_FAILED', { body: 'Check your internet connection and try again', unanswered: true }],
  [granting('hug'), { title: 'Something went wrong', unanswered: true }],
  [{ errors: { code: 'AUTHENTICATION_REQUIRED', detail: 'No' } }, { title: 'Account required', signIn: true }],
  [{ errors: { code: 'CODE_CLAIMED', detail: 'Used' } }, { title: 'Code claimed', body: 'Used' }],
  [
    { ...granting('credit'), errors: { detail: 'Odd' } },
    { title: 'Something went wrong', body: 'Odd' },
  ],
])('%j is a refusal; what an earlier try was granted is fetched', async (reply, refused) => {
  answering(reply);
  expect(await redeemed()).toMatchObject({ refused });
  expect([api.fetchPromotions, api.fetchCustomer].map((fetch) => jest.mocked(fetch).mock.calls.length)).toEqual([1, 1]);
});

test('what a guest’s code opens is remembered once, and named when the promotions are fetched', async () => {
  store.dispatch(setUser(false));
  answering(granting('promotion', 'free_delivery'));
  await redeemed();
  expect(api.fetchPromotions).toHaveBeenCalledWith(expect.objectContaining({ unlockedPromotions: ['gift'] }));
});

test('a reward that is asked for twice at once is claimed once', async () => {
  const sent = answering(granting('credit'));
  const first = redeem({ promotion: { id: 3 } });
  expect(await redeemed({ promotion: { id: '3' } })).toBe(await first);
  expect(sent).toHaveBeenCalledTimes(1);
});

test('a reply that comes after the log-out leaves nothing to the next person', async () => {
  jest.spyOn(api, 'redeemReward').mockImplementation(async () => {
    store.dispatch(setUser(false));
    return granting('promotion', 'credit');
  });
  await redeemed();
  expect(store.getState()).toMatchObject({ user: false, unlockedPromotions: [] });
});
