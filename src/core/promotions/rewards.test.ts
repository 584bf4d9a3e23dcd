import { withCart } from '@/core/fixtures/offers';
import { applied, burger, coffee, drinks, line, meal, promotion, tea } from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Promotion, PromotionSite } from '@/core/model/promotion';
import { nextStep } from '@/core/offers/next-step';
import type { AppState } from '@/core/state/app-state';
import { siteTime } from '@/core/time/site-time';
import { stampsOn } from './punch-cards';
import { clubRewards, isChosenReward, isFree, type Lock, listedRewards, lockOf } from './rewards';

const reward = (terms: Partial<PromotionSite>, more: Partial<Promotion> = {}) =>
  promotion('gift', 'promotional_product', 0, {
    visible: true,
    sites: [{ id: 1, available: true, ...terms }],
    ...more,
  });

/** Its customer has 5000 coins, and its site lies in Perth. */
function inPerth(cart: CartLine[] = [], more: Partial<AppState> = {}) {
  const context = withCart(cart, more);
  return { ...context, sites: [{ ...context.sites[0], timezone: 'Australia/Perth' }] };
}

const monday = (clock: string) => siteTime(`2026-03-02 ${clock}`, 'Australia/Perth').unix();
const morning = [
  { start: '09:00', end: '11:00' },
  { start: '15:00', end: '16:00' },
];

test.each<[string, number, AppState, Lock]>([
  ['the whole balance', 5000, inPerth(), null],
  ['one coin more', 5001, inPerth(), 'coins'],
  ['coins that the cart spends', 5000, inPerth([line(tea, { loyaltyPointsUsed: 1 })]), 'coins'],
  ['a guest', 9000, inPerth([], { user: false }), null],
])('a reward for %s', (_case, loyalty_price, context, lock) => {
  expect(lockOf(reward({ loyalty_price }), context, monday('10:00'))).toBe(lock);
});

test.each<[string, PromotionSite['time_restrictions'], string, { hub: boolean; club: boolean }]>([
  ['as it begins', { daily: morning }, '09:00', { hub: true, club: true }],
  ['as it ends', { monday: morning }, '11:00', { hub: true, club: true }],
  ['a second later', { daily: morning }, '11:00:01', { hub: false, club: false }],
  ['in a second window', { daily: morning }, '15:30', { hub: false, club: false }],
  ['"daily" decides', { daily: morning, monday: [morning[1]] }, '15:30', { hub: false, club: false }],
  ['on a day without a window', { tuesday: morning }, '10:00', { hub: false, club: true }],
  ['by a date', { '2 March': morning }, '10:00', { hub: false, club: true }],
])('a reward with hours, %s', (_case, time_restrictions, clock, open) => {
  const timed = reward({ time_restrictions, time_restriction_rule: 'hide' });
  const context = inPerth([], { promotions: [timed] });
  const hub = lockOf(timed, context, monday(clock)) === null;
  expect({ hub, club: clubRewards(context, monday(clock) * 1000).length === 1 }).toEqual(open);
  expect(lockOf(timed, context, null)).toBeNull();
});

test.each<[Partial<Promotion>, number]>([
  [{ days: [''], dates: [] }, 1],
  [{ days: ['Monday'], dates: ['5 March'] }, 1],
  [{ days: ['friday'], dates: ['2 march'] }, 1],
  [{ days: ['friday'], dates: ['5 March'] }, 0],
  [{ visible: undefined }, 1],
  [{ visible: false }, 0],
  [{ sites: [{ id: 2, available: true }] }, 0],
])('the club counts a promotion with %j so often on Monday, 2 March: %i', (more, count) => {
  expect(clubRewards(inPerth([], { promotions: [reward({}, more)] }), monday('10:00') * 1000)).toHaveLength(count);
});

test('what is hidden or used up is not listed, and what is locked comes last in its own order', () => {
  const promotions = [
    reward({ time_restrictions: {} }, { id: 'closed' }),
    reward({ loyalty_price: 9000, time_restrictions: {} }, { id: 'dear' }),
    reward({}, { id: 'hidden', visible: undefined }),
    reward({ available: false }, { id: 'elsewhere' }),
    reward({}, { id: 'had', single_use: true, claimed: true }),
    reward({}, { id: 'in the cart', single_use_per_order: true }),
    reward({}, { id: 'again', claimed: true }),
  ];
  const context = inPerth([line(tea, { promotion_id: 'in the cart' })], { promotions });
  expect(listedRewards(context, monday('10:00')).map(({ reward, lock }) => [reward.id, lock])).toEqual([
    ['again', null],
    ['closed', 'time'],
    ['dear', 'coins'],
  ]);
});

test.each<[Partial<PromotionSite>, boolean]>([
  [{ price: 4, loyalty_price: 0 }, true],
  [{ price: '0.00' }, true],
  [{ loyalty_price: 500 }, true],
  [{ price: 0, loyalty_price: 500 }, false],
  [{ price: 4 }, false],
])('%j is labelled free: %s', (terms, expected) => expect(isFree(reward(terms), 1)).toBe(expected));

test.each<[string, CartLine, boolean]>([
  ['a dish', line(tea), false],
  ['what a deal covers', applied([line(burger), line(tea)], meal)[0], false],
  ['what checkout gave', line(tea, { promotion_id: 'gift' }), false],
  ['the same, bought with coins', line(tea, { promotion_id: 'gift', loyaltyPointsUsed: 5 }), true],
  ['the product of a promotion that has left the list', line(tea, { promotion_id: 'gone' }), true],
])('%s is a reward that the customer chose: %#', (_case, cartLine, expected) => {
  expect(isChosenReward(cartLine, [meal, reward({}, { automatic: true })])).toBe(expected);
});

test.each([
  [4, 6],
  [8, 9],
])('a punch card with %i stamps shows %i with two coffees in the cart', (count, shown) => {
  const card = { id: 3, type: 'punchcard', items: '9', categories: [String(drinks)], exclude_products: [tea.id] };
  const cart = applied(
    [coffee, coffee, tea, burger].map((dish) => line(dish)),
    meal,
  );
  expect(stampsOn(card, cart, { id: 1, punchcard: [{ id: '3', count }] })).toBe(shown);
});

test.each<[Partial<Promotion>, AppState['user'], object]>([
  [{ single_use: true, charge_for_modifiers: true }, false, { terms: { charge_for_modifiers: false } }],
  [{ type: 'combo', single_use: true }, false, { to: 'claim' }],
  [{ type: 'credit' }, false, { to: 'sign-in' }],
  [{ type: 'credit' }, { id: 1 }, { to: 'verification' }],
  [{ type: 'free_delivery' }, false, { to: 'nowhere' }],
  [{ type: 'list_access', single_use: true }, { id: 1, verified_number: '04' }, { to: 'customiseItem' }],
])('a card of the club with %j, for %j', (more, user, step) => {
  expect(nextStep(reward({}, { products: [tea.id], ...more }), 'club', inPerth([], { user }))).toMatchObject(step);
});
