import type { ActiveOrder } from '@/core/model/order';
import { type AppState, initialState } from '@/core/state/app-state';
import { evaluateConditions } from './conditions';

const state: AppState = {
  ...initialState,
  user: { id: 7 },
  selectedStore: '12',
  activeOrders: [{ portal_id: 1 }] as ActiveOrder[],
};

const yes = 'user';
const no = '!user';

test.each<[unknown[], boolean]>([
  // Presence
  [['user'], true],
  [['!user'], false],
  [['activeOrders'], true],
  [['orderItems'], false],
  [['!orderItems'], true],
  [['kioskMode'], true],
  // Comparison, by type too
  [['user===false'], false],
  [['!user===false'], true],
  [['selectedStore==="12"'], true],
  [['selectedStore===12'], false],
  [['orderItems===[]'], false],
  // What can't be read is false either way
  [['nothing'], false],
  [['!nothing'], false],
  [['user === false'], false],
  [['!user===maybe'], false],
  [[null], false],
  [['toString'], false],
  // Chains
  [[], false],
  [[yes, 'OR', no, 'AND', no], true],
  [[yes, 'AND', no, 'OR', yes], false],
  [[yes, 'AND', yes, 'AND', no], false],
  [[no, 'OR', no, 'OR', yes], true],
  [[yes, 'AND', yes], true],
  [[yes, no], true],
  [[yes, 'OR'], true],
  [[no, 'OR'], false],
  [[yes, 'AND'], false],
])('%j gives %s', (condition, shown) => {
  expect(evaluateConditions(condition, state)).toBe(shown);
});
