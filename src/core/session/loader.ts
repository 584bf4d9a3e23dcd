import { setLoader } from '@/core/state/actions';
import { store } from '@/core/state/store';

export const showLoader = () => store.dispatch(setLoader({ show: true, text: '' }));

export const hideLoader = () => store.dispatch(setLoader({ show: false, text: '' }));

/** Covers the app while a step runs, where the customer waits for it, and uncovers it however the step ends. */
export async function withLoader<T>(covers: boolean, step: () => Promise<T>): Promise<T> {
  if (covers) showLoader();
  try {
    return await step();
  } finally {
    if (covers) hideLoader();
  }
}
