import { store } from '@/core/state/store';
import { cover, withLoader } from './loader';

const shown = () => store.getState().loader.show;

test('the loader goes when the step ends, however it ends', async () => {
  const step = async () => shown();
  await expect(withLoader(step)).resolves.toBe(true);
  expect(shown()).toBe(false);

  const failing = async () => {
    throw new Error(`shown: ${shown()}`);
  };
  await expect(withLoader(failing)).rejects.toThrow('shown: true');
  expect(shown()).toBe(false);
});

test('a step that ends, even twice, uncovers nothing that another still covers', () => {
  const [first, second] = [cover(), cover()];
  first();
  first();
  expect(shown()).toBe(true);
  second();
  expect(shown()).toBe(false);
});

test('a step without an answer ends after 30 seconds, and a payment stays covered', async () => {
  jest.useFakeTimers();
  const endPayment = cover();
  const hanging = withLoader(() => new Promise(() => {}));
  await jest.advanceTimersByTimeAsync(30_000);
  await expect(hanging).resolves.toBeUndefined();
  expect(shown()).toBe(true);
  endPayment();
  expect(shown()).toBe(false);
});
