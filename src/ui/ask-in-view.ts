import { useEffect, useRef } from 'react';
import { useInView } from './in-view';

/** Asks what a screen wants to know by itself, once, and not before that screen is in view. It draws nothing. */
export function AskInView({ ask }: { ask: () => unknown }) {
  const inView = useInView();
  const hasAsked = useRef(false);
  useEffect(() => {
    if (!inView || hasAsked.current) return;
    hasAsked.current = true;
    ask();
  });
  return null;
}
