import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import type { DeviceStorage } from '@/platform/storage';
import * as actions from './actions';
import { initialState } from './app-state';
import { keepOnDevice, writeNow } from './persistence';
import { createStore } from './store';

/** A device whose texts outlive the stores of this test. */
function createDevice() {
  const texts = new Map<string, string>();
  const write = jest.fn((key: string, text: string) => Boolean(texts.set(key, text)));
  const storage: DeviceStorage = { read: (key) => texts.get(key), write, remove: (key) => void texts.delete(key) };
  return { storage, texts, write };
}

const start = (storage: DeviceStorage) => {
  const store = createStore();
  keepOnDevice(store, storage, () => {});
  return store;
};

const company: Company = {
  id: 1,
  name: 'Brand',
  payment_provider: { type: 'eway', key: 'k1', pay_now_api_key: 'k2', api_key: 'k3', password: 'k4' },
};

test('a first start finds nothing and changes nothing', () => {
  const store = createStore();
  const { storage, write } = createDevice();
  const seen: unknown[] = [];
  keepOnDevice(store, storage, () => seen.push(store.getState()));
  expect(seen).toEqual([initialState]);
  expect(write).not.toHaveBeenCalled();
});

test('a restart brings back what is kept, and no more', () => {
  const { storage, texts } = createDevice();
  const before = start(storage);
  const opened = new Date('2026-03-02T01:02:03.004Z');
  before.dispatch(actions.updateAppInstalled(true));
  before.dispatch(actions.saveMenu([{ id: 3, name: 'Pizza' } as Category]));
  before.dispatch(actions.setAppLastOpened(opened));
  before.dispatch(actions.setUser({ id: 5 }));
  before.dispatch(actions.setUser(false));
  before.dispatch(actions.setCompany(company));
  before.dispatch(actions.updateOrderItems([{ id: 1, quantity: 1 }] as unknown as CartLine));
  before.dispatch(actions.setLoader({ show: false }));
  before.dispatch(actions.enableUpsell(false));
  before.dispatch(actions.setSelectedCategory(4));
  writeNow(before);

  expect(start(storage).getState()).toEqual({
    ...initialState,
    appInstalled: true,
    menu: [{ id: 3, name: 'Pizza' }],
    appLastOpened: opened.toISOString(),
    company: { id: 1, name: 'Brand', payment_provider: { type: 'eway' } },
  });
  expect(before.getState().company).toBe(company);
  expect([...texts.values()].join()).not.toMatch(/k[1-4]/);
});

test('a value that can’t be read gives way to the initial one', () => {
  const { storage, texts } = createDevice();
  const before = start(storage);
  before.dispatch(actions.saveMenu([{ id: 3 } as Category]));
  before.dispatch(actions.setSelectedStore(7));
  writeNow(before);
  for (const [key, text] of texts) if (key.endsWith('menu')) texts.set(key, text.slice(0, -2));
  expect(start(storage).getState()).toEqual({ ...initialState, selectedStore: '7' });
});

test('a menu without room leaves no older one that would pass for it', () => {
  const { storage, write } = createDevice();
  const before = start(storage);
  before.dispatch(actions.saveMenu([{ id: 3 } as Category]));
  writeNow(before);
  write.mockReturnValueOnce(false);
  before.dispatch(actions.saveMenu([{ id: 3 }, { id: 4 }] as Category[]));
  before.dispatch(actions.setCatalogLastUpdated(9));
  writeNow(before);
  expect(start(storage).getState()).toEqual({ ...initialState, catalogLastUpdated: 9 });
});

test('a second start in the same process keeps what is in memory', () => {
  const { storage } = createDevice();
  const store = start(storage);
  store.dispatch(actions.setSelectedStore(1));
  writeNow(store);
  store.dispatch(actions.setSelectedStore(2));
  const atStart = jest.fn(() => store.getState().selectedStore);
  keepOnDevice(store, storage, atStart);
  expect(atStart).toHaveReturnedWith('2');
});

test('only what changed is written, once, and after the tap that changed it', () => {
  jest.useFakeTimers();
  const { storage, write } = createDevice();
  const store = start(storage);
  store.dispatch(actions.setSelectedStore(1));
  store.dispatch(actions.setSelectedStore(2));
  store.dispatch(actions.setLoader({ show: false }));
  expect(write).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect(write.mock.calls).toEqual([[expect.stringContaining('selectedStore'), '"2"']]);
  jest.useRealTimers();
});
