import { useEffect } from 'react';
import { onBack } from '@/platform/back';
import { useInView } from './in-view';
import { useNewest } from './newest';

/** Takes the back key, and a browser's Back, while it is in view. `leave` answers false where the next press is its own too. */
export function useBack(leave: () => boolean, wanted = true) {
  const newest = useNewest({ leave, inView: useInView() });
  useEffect(() => {
    if (!wanted) return;
    return onBack(
      () => newest.current.leave(),
      () => newest.current.inView,
    );
  }, [newest, wanted]);
}

/** The same for a screen that is a class. It draws nothing. */
export function OnBack({ leave }: { leave: () => boolean }) {
  useBack(leave);
  return null;
}
