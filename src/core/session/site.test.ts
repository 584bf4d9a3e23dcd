import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { setSites, updateCustomerOrderOptions } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { chooseSite, selectedSite } from './site';

const orderType = (id: number, name: string): OrderType => ({ id, name, type: 'pickup' });

const site = (id: number, order_types: OrderType[], hours?: Site['hours']) => ({ id, order_types, hours }) as Site;

test.each([
  [
    'keeps the order type in the site’s own record',
    [orderType(1, 'Pickup'), orderType(2, 'Table service')],
    'Table service',
  ],
  ['takes the site’s first type where it lacks the chosen one', [orderType(3, 'Kerbside')], 'Kerbside'],
  ['keeps the chosen type where the site lists none', [], 'Table'],
])('choosing a site %s', (_name, types, expected) => {
  store.dispatch(updateCustomerOrderOptions({ orderType: orderType(2, 'Table'), orderNotes: 'No nuts' }));
  const chosen = site(12, types, { special: {} });
  store.dispatch(setSites([site(11, []), chosen]));
  chooseSite(chosen);
  const { selectedStore, openingHours, customerOrderOptions } = store.getState();
  expect({ selectedStore, openingHours }).toEqual({ selectedStore: '12', openingHours: { special: {} } });
  expect(customerOrderOptions).toMatchObject({ orderType: { name: expected }, orderNotes: 'No nuts' });
  expect(selectedSite()).toBe(chosen);

  chooseSite(site(13, types));
  expect(store.getState().openingHours).toEqual({});
  expect(selectedSite()).toBeUndefined();
});
