import { patience, within } from '@/core/lifetime/within';
import { setLoader } from '@/core/state/actions';
import { store } from '@/core/state/store';

type Look = {
  /** What lies beneath shows through. */
  transparent?: boolean;
};

const steps = new Set<Look>();

function tell() {
  const show = steps.size > 0;
  const transparent = show && [...steps].every((step) => step.transparent);
  const { loader } = store.getState();
  if (show !== loader.show || transparent !== Boolean(loader.transparent))
    store.dispatch(setLoader({ show, text: '', ...(transparent && { transparent }) }));
}

/** Covers the app until this step is ended by the answer, and every other step too. It has no limit. */
export function cover(look: Look = {}): () => void {
  const step = { ...look };
  steps.add(step);
  tell();
  return () => {
    if (steps.delete(step)) tell();
  };
}

/** Covers the app while a step runs, however it ends. One that gets no answer ends as undefined. */
export async function withLoader<T>(step: () => Promise<T>, look?: Look): Promise<T | undefined> {
  const uncover = cover(look);
  try {
    return await within(patience, step(), undefined);
  } finally {
    uncover();
  }
}
