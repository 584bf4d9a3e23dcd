import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import { setLoader, setSites } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { links } from '@/platform/links';
import { DeepLinkHandler } from './deep-link-handler';

const url = 'https://links.tobbins.test/code?site_id=7&order_type_id=3&data=5-12&description=Table+12';
const landing = expect.objectContaining({ site_id: '7', description: 'Table 12' });

const open = jest.fn();
const reset = jest.fn();
let arrive: (link: { url: string }) => void;
const stop = jest.fn();
let started: jest.SpyInstance;

beforeEach(() => {
  Object.assign(opening, { alreadyCheckedInitialLink: false, deepLink: null });
  for (const mock of [open, reset, stop]) mock.mockReset();
  jest.spyOn(navigation, 'restart').mockImplementation(reset);
  jest.spyOn(navigation, 'open').mockImplementation(open);
  started = jest.spyOn(links, 'getInitialLink').mockResolvedValue(null);
  jest.spyOn(links, 'onLink').mockImplementation((listener) => {
    arrive = listener;
    return stop;
  });
  store.dispatch(
    setSites([{ id: 7, order_types: [{ id: 3, type: 'other', data: [{ id: 5 }] }] }] as Partial<Site>[] as Site[]),
  );
  store.dispatch(setLoader({ show: false }));
});

const mount = async () => {
  const view = render(
    <Provider store={store}>
      <DeepLinkHandler />
    </Provider>,
  );
  await act(async () => {});
  return view;
};

test('the link that started the app opens its landing once the loader has gone, and never twice', async () => {
  started.mockResolvedValue({ url });
  store.dispatch(setLoader({ show: true }));
  const { unmount } = await mount();
  expect(open).not.toHaveBeenCalled();
  for (const show of [false, true, false]) await act(async () => void store.dispatch(setLoader({ show })));
  // The home comes anew after "RETRY" or an update notice.
  unmount();
  await mount();
  expect(open.mock.calls).toEqual([['qrLanding', landing]]);
});

test('a link that arrives later starts the app again, which then opens that landing, once', async () => {
  const { unmount } = await mount();
  arrive({ url });
  expect(open).not.toHaveBeenCalled();
  expect(reset).toHaveBeenCalledTimes(1);
  unmount();
  expect(stop).toHaveBeenCalledTimes(1);

  (await mount()).unmount();
  await mount();
  expect(open.mock.calls).toEqual([['qrLanding', landing]]);
});

test('during a payment a link waits', async () => {
  await mount();
  const end = beginUninterrupted();
  arrive({ url });
  expect(reset).not.toHaveBeenCalled();
  end();
  expect(reset).toHaveBeenCalledTimes(1);
});

test("an order link that can't be read is logged, any other is not", async () => {
  const log = jest.spyOn(console, 'error').mockReturnValue();
  await mount();
  arrive({ url: 'https://tobbins.test/code?x' });
  expect(log).not.toHaveBeenCalled();
  arrive({ url: 'https://links.tobbins.test/code?x' });
  expect(log).toHaveBeenCalledTimes(1);
  expect(reset).not.toHaveBeenCalled();
});
