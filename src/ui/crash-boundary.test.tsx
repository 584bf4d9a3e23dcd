import { render } from '@testing-library/react';
import { api } from '@/core/backend';
import { exceptionHandler } from '@/core/crashes/exception-handler';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import { navigation } from '@/core/navigation';
import { filterOrderItems, saveMenu, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { CrashBoundary } from './crash-boundary';

jest.mock('@/platform/crypto', () => ({ randomId: () => 'u-1' }));

const reset = jest.fn();
let post: jest.SpyInstance;

/** Each test has a day of its own, so that it begins long after the last restart. */
let day = Date.parse('2030-01-01');

beforeEach(() => {
  day += 24 * 60 * 60_000;
  jest.useFakeTimers({ now: day });
  reset.mockReset();
  jest.spyOn(navigation, 'restart').mockImplementation(reset);
  jest.spyOn(navigation, 'current').mockImplementation(() => 'checkout');
  post = jest.spyOn(api, 'writeToCrashlog').mockResolvedValue('error');
  jest.spyOn(console, 'error').mockReturnValue();
  store.dispatch(filterOrderItems([[{ id: 1 }]] as never));
});
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

test('an error that nothing caught is reported once, and the app goes on', async () => {
  exceptionHandler(new Error('again and again'), false);
  exceptionHandler(new Error('again and again'), false);
  await pass(60);
  expect(post).toHaveBeenCalledTimes(1);
  expect(reset).not.toHaveBeenCalled();
  expect(store.getState().orderItems).toHaveLength(1);
});

const Broken = () => {
  throw new Error('broken');
};

test('a crash while drawing is reported, and the app begins again without the cart and the stored menu', async () => {
  store.dispatch(saveMenu([{ id: 1 }] as never));
  render(
    <CrashBoundary fatal>
      <Broken />
    </CrashBoundary>,
  );
  await pass(0);
  expect(post.mock.calls[0][0].data).toContain('"current_scene": "checkout"');
  expect(reset.mock.calls).toEqual([[{ crashlogReset: true }]]);
  expect(store.getState()).toMatchObject({ orderItems: [], menu: [] });
});

test('a second crash soon after waits for the person, when no payment is under way and although the report hangs', async () => {
  exceptionHandler(new Error('broken'), true);
  await pass(0);
  reset.mockClear();
  post.mockReturnValue(new Promise(() => {}));
  const end = beginUninterrupted();
  exceptionHandler(new Error('broken again'), true);
  await pass(30);
  expect(reset).not.toHaveBeenCalled();
  end();
  expect(reset.mock.calls).toEqual([[{ hasFailed: true }]]);
});

test('a kiosk restarts again and again, with a pause', async () => {
  store.dispatch(updateKioskData({ enabled: true }));
  exceptionHandler(new Error('broken'), true);
  await pass(0);
  exceptionHandler(new Error('broken'), true);
  await pass(9);
  expect(reset).toHaveBeenCalledTimes(1);
  await pass(2);
  expect(reset.mock.calls).toEqual([[{ crashlogReset: true }], [{ crashlogReset: true }]]);
  store.dispatch(updateKioskData({ enabled: false }));
});

test('what crashes out of sight costs nothing, and is drawn again once it is needed', async () => {
  let isBroken = true;
  const Menu = () => (isBroken ? <Broken /> : <>Menu</>);
  const page = (fatal: boolean) => (
    <CrashBoundary fatal={fatal}>
      <Menu />
    </CrashBoundary>
  );
  const { container, rerender } = render(page(false));
  expect(container.textContent).toBe('');
  isBroken = false;
  rerender(page(true));
  expect(container.textContent).toBe('Menu');
  await pass(5);
  expect(reset).not.toHaveBeenCalled();
});
