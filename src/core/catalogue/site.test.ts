import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import {
  setCompany,
  setSelectedStore,
  setSites,
  setUser,
  updateCustomerOrderOptions,
  updateKioskData,
} from '@/core/state/actions';
import { store } from '@/core/state/store';
import { chooseSite, selectedSite, storeSite } from './site';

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
  storeSite(chosen);
  const { selectedStore, openingHours, customerOrderOptions } = store.getState();
  expect({ selectedStore, openingHours }).toEqual({ selectedStore: '12', openingHours: { special: {} } });
  expect(customerOrderOptions).toMatchObject({ orderType: { name: expected }, orderNotes: 'No nuts' });
  expect(selectedSite()).toBe(chosen);

  storeSite(site(13, types));
  expect(store.getState().openingHours).toEqual({});
  expect(selectedSite()).toBeUndefined();
});

test.each<[string, Customer | 'REQUEST_FAILED', Customer | false, Customer | false]>([
  ['brings the customer as that site knows them', { id: 7, credit: 5 }, { id: 7 }, { id: 7, credit: 5 }],
  ['keeps the customer when the request fails', 'REQUEST_FAILED', { id: 7 }, { id: 7 }],
  ['brings nobody back who signed out meanwhile', { id: 7, credit: 5 }, false, false],
])('another site %s, under cover', async (_case, reply, userThen, userAfter) => {
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSelectedStore(2));
  store.dispatch(setUser({ id: 7 }));
  const fetchCustomer = jest.spyOn(api, 'fetchCustomer').mockImplementation(async () => {
    store.dispatch(setUser(userThen));
    return reply;
  });
  const fetchTheme = jest.spyOn(api, 'fetchTheme').mockResolvedValue('REQUEST_FAILED');
  const choice = chooseSite(site(3, []));
  expect(store.getState().loader.show).toBe(true);
  await choice;
  expect(fetchCustomer).toHaveBeenCalledWith({ company: 9, customer_id: 7, site_id: '3' });
  // It may have another currency.
  expect(fetchTheme).toHaveBeenCalledWith(9, '3');
  expect(store.getState()).toMatchObject({ user: userAfter, loader: { show: false } });
});

test('a kiosk keeps its site whatever a customer chooses, until staff set it up anew', async () => {
  store.dispatch(setSelectedStore(2));
  store.dispatch(updateKioskData({ enabled: true, kiosk_id: 1, site_id: 2 }));
  navigation.open('rewardsHub');
  storeSite(site(3, []));
  await chooseSite(site(3, []), { fetchesMenu: true });
  expect(store.getState().selectedStore).toBe('2');
  navigation.open('storeSelectorMapView');
  storeSite(site(3, []));
  expect(store.getState().selectedStore).toBe('3');
  // It delivers nothing, though its store may list that first.
  storeSite(site(3, [{ id: 5, name: 'Delivery', type: 'delivery' }, orderType(6, 'Pickup')]));
  expect(store.getState().customerOrderOptions.orderType.name).toBe('Pickup');
  store.dispatch(updateKioskData({ enabled: null }));
});
