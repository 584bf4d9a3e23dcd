import { setLoader } from '@/core/state/actions';
import { store } from '@/core/state/store';

export const showLoader = (transparent = false) => store.dispatch(setLoader({ show: true, text: '', transparent }));

export const hideLoader = () => store.dispatch(setLoader({ show: false, text: '' }));

/** Covers the app while a step runs, and uncovers it however the step ends. */
export async function withLoader<T>(step: () => Promise<T>): Promise<T> {
  showLoader(true);
  try {
    return await step();
  } finally {
    hideLoader();
  }
}
