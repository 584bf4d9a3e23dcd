import { render } from '@testing-library/react';
import { api } from '@/core/backend';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import { navigation } from '@/core/navigation';
import { filterOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { CrashBoundary } from './crash-boundary';
import { exceptionHandler } from './exception-handler';

jest.mock('@/platform/crypto', () => ({ randomId: () => 'u-1' }));

const reset = jest.fn();
let post: jest.SpyInstance;

beforeEach(() => {
  jest.useFakeTimers();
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

test('a crash while drawing is reported, and the app begins again with an empty cart', async () => {
  const Broken = () => {
    throw new Error('broken');
  };
  render(
    <CrashBoundary fatal>
      <Broken />
    </CrashBoundary>,
  );
  await pass(0);
  expect(post.mock.calls[0][0].data).toContain('"current_scene": "checkout"');
  expect(reset.mock.calls).toEqual([[{ crashlogReset: true }]]);
  expect(store.getState().orderItems).toEqual([]);
});

test('the next crash restarts after a pause, when no payment is under way and although the report hangs', async () => {
  post.mockReturnValue(new Promise(() => {}));
  const end = beginUninterrupted();
  exceptionHandler(new Error('broken again'), true);
  await pass(60);
  expect(reset).not.toHaveBeenCalled();
  end();
  expect(reset).toHaveBeenCalledTimes(1);
  exceptionHandler(new Error('and again'), true);
  await pass(9);
  expect(reset).toHaveBeenCalledTimes(1);
  await pass(2);
  expect(reset).toHaveBeenCalledTimes(2);
});
