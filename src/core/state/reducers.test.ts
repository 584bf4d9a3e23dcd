import type { CartLine } from '@/core/model/cart';
import type { ActiveOrder } from '@/core/model/order';
import * as actions from './actions';
import { type AppState, initialState } from './app-state';
import { reduce } from './reducers';
import { createStore } from './store';

/** Nothing in it can be changed in place. */
function frozen<T>(value: T): T {
  if (typeof value === 'object' && value !== null) {
    Object.values(value).forEach(frozen);
    Object.freeze(value);
  }
  return value;
}

const line = (id: number, change: object = {}) => [{ id, quantity: 1, ...change }] as unknown as CartLine;
const order = (portal_id: number | string, change: object = {}) => ({ portal_id, ...change }) as ActiveOrder;

const cart = [line(1), line(1), line(2, { orderItemEdited: true }), line(1)];
const orders = [order(12), order('12'), order(12, { pos_id: 5 })];
const kiosk = { enabled: true, kiosk_id: 4, nameForOrder: 'Ada' };

test.each<[string, Partial<AppState>, Parameters<typeof reduce>[1], Partial<AppState>]>([
  ['a line is added', { orderItems: [line(1)] }, actions.addOrderItem(line(1)), { orderItems: [line(1), line(1)] }],
  [
    'a line is replaced',
    { orderItems: cart },
    actions.updateOrderItem({ itemIndex: 1, orderItem: line(9) }),
    { orderItems: [cart[0], line(9), cart[2], cart[3]] },
  ],
  ['a group is removed', { orderItems: cart }, actions.deleteOrderItem(0), { orderItems: [line(2)] }],
  ['the cart is emptied', { orderItems: cart }, actions.setOrderOptionsClear(), { orderItems: [] }],
  [
    'one order is followed',
    { activeOrders: orders },
    actions.updateActiveOrders(order(3)),
    { activeOrders: [order(3)] },
  ],
  [
    'the last order of that very id goes',
    { activeOrders: orders },
    actions.deleteActiveOrder(12),
    { activeOrders: [order(12), order('12')] },
  ],
  [
    'a review marks the order of that very id',
    { activeOrders: orders },
    actions.reviewOrder('12'),
    { activeOrders: [order(12), order('12', { reviewed: true }), orders[2]] },
  ],
  ['a site id is kept as text', {}, actions.updateSelectedStore(12), { selectedStore: '12' }],
  ['no site stays none', { selectedStore: '12' }, actions.updateSelectedStore(null), { selectedStore: null }],
  ['signing out stores false', { user: { id: 5 } }, actions.updateUser(false), { user: false }],
  [
    'opening hours are replaced',
    { openingHours: { normal: {} } },
    actions.updateOpeningHours({ special: {} }),
    { openingHours: { special: {} } },
  ],
  [
    'order options are replaced whole',
    {},
    actions.setCustomerOrderOptions({ orderType: { id: 1, type: 'pickup' } }),
    { customerOrderOptions: { orderType: { id: 1, type: 'pickup' } } },
  ],
  [
    'kiosk data is merged',
    { kioskMode: kiosk },
    actions.setKioskModeData({ nameForOrder: '' }),
    { kioskMode: { ...kiosk, nameForOrder: '' } },
  ],
  [
    'kiosk mode is switched',
    { kioskMode: kiosk },
    actions.setKioskEnabled(false),
    { kioskMode: { ...kiosk, enabled: false } },
  ],
  ['a marker may come twice', { walkthrough: ['a'] }, actions.updateWalkthrough('a'), { walkthrough: ['a', 'a'] }],
  [
    'the latest showing of an alert comes first',
    { seenAlerts: [{ id: 1, timestamp: 'then' }] },
    actions.updateSeenAlerts({ id: 1, timestamp: 'now' }),
    {
      seenAlerts: [
        { id: 1, timestamp: 'now' },
        { id: 1, timestamp: 'then' },
      ],
    },
  ],
  [
    'an empty list is no record of rules',
    {},
    actions.updateCategoryRestrictions({ restrictionRules: {}, categoryRestrictions: [] }),
    { categoryRestrictions: { restrictionRules: {}, categoryRestrictions: [] } },
  ],
])('%s', (_name, before, action, after) => {
  const state = frozen({ ...initialState, ...before });
  expect(reduce(state, action)).toEqual({ ...state, ...after });
});

test.each<[string, Parameters<typeof reduce>[1]]>([
  ['the same value again', actions.updateLoader({ ...initialState.loader })],
  ['an empty cart emptied', actions.setOrderOptionsClear()],
  ['a group that isn’t there', actions.deleteOrderItem(7)],
  ['a line that isn’t there', actions.updateOrderItem({ itemIndex: 7, orderItem: line(1) })],
  ['an order that isn’t followed', actions.deleteActiveOrder('3')],
  ['a review of the number as text', actions.reviewOrder('3')],
  ['an unknown action', { type: 'SOMETHING' } as never],
])('%s leaves the very same state', (_name, action) => {
  const state = frozen({ ...initialState, activeOrders: [order(3)] });
  expect(reduce(state, action)).toBe(state);
});

test('a moment replaces another one', () => {
  const [then, now] = [new Date(1), new Date(2)];
  expect(reduce({ ...initialState, appLastOpened: then }, actions.updateAppLastOpened(now)).appLastOpened).toBe(now);
});

test('a step handed to the store has taken effect when the dispatch returns', () => {
  const store = createStore();
  const listener = jest.fn();
  store.subscribe(listener);
  expect(store.dispatch(actions.setSelectedStore(5))).toBeUndefined();
  expect(store.getState().selectedStore).toBe('5');
  expect(listener).toHaveBeenCalledTimes(1);
  for (let unit = 0; unit < 3; unit += 1) store.dispatch(actions.updateOrderItems(line(1)));
  store.dispatch(actions.removeOrderItem(0));
  store.dispatch(actions.clearOpeningHours());
  expect(store.getState()).toEqual({ ...initialState, selectedStore: '5' });
});
