/*
 * Runs withLoader around a step that succeeds and one that throws; each reports the flag it saw,
 * which proves the loader was up meanwhile.
 */
import { store } from '@/core/state/store';
import { hideLoader, withLoader } from './loader';

const shown = () => store.getState().loader.show;

test('the loader goes when the step ends, however it ends', async () => {
  hideLoader();
  const step = async () => shown();
  await expect(withLoader(true, step)).resolves.toBe(true);
  expect(shown()).toBe(false);

  const failing = async () => {
    throw new Error(`shown: ${shown()}`);
  };
  await expect(withLoader(true, failing)).rejects.toThrow('shown: true');
  expect(shown()).toBe(false);
});
