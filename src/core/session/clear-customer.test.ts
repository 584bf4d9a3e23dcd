import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { forgetPerson } from './clear-customer';

const traces = {
  customerOrderOptions: {
    ...initialState.customerOrderOptions,
    firstName: 'Ada',
    orderNotes: 'No onions',
    selectedDeliveryDetails: { address: '1 Home Street' },
  },
  orderItems: [[{ id: 1 }]],
  orderTypeData: { table: '7' },
  orderHistory: [{ id: 1 }],
  tempUserDetails: { givenName: 'Ada', familyName: 'King' },
  verified_number: '0411',
  unlockedPromotions: ['own'],
  promotions: [{ id: 'open' }, { id: 'own' }],
  menu: [{ id: 1, products: [{ id: 2, favourite: true }] }],
};

test.each([
  ['a customer', { id: 5 }, { activeOrders: [{ portal_id: 9, leftBy: 5 }] }],
  [
    'a guest',
    false,
    { activeOrders: [{ portal_id: 9 }], promotions: [{ id: 'open' }], lockedPromotions: [{ id: 'own' }] },
  ],
])('nothing is left of %s but the order under way', (_name, user, rest) => {
  const activeOrders = [{ portal_id: 8, status: 'COMPLETED' }, { portal_id: 9 }];
  store.dispatch({ type: 'RESTORE', state: { ...initialState, ...traces, user, activeOrders } } as never);
  forgetPerson();
  const menu = [{ id: 1, products: [{ id: 2, favourite: false }] }];
  expect(store.getState()).toEqual({ ...initialState, ...rest, menu });
});
