import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';
import { useBack } from './back';
import { useInView } from './in-view';
import { useNewest } from './newest';

type Cover = { box: HTMLElement | null; leave: () => void; inView: () => boolean };

/** The last one in view is on top, and the keyboard is its own. */
const covers: Cover[] = [];

const reachable = 'a[href], button, input, select, textarea, iframe, [tabindex]:not([tabindex="-1"])';

function keepInside(box: HTMLElement, event: KeyboardEvent) {
  const stops = [...box.querySelectorAll<HTMLElement>(reachable)].filter((stop) => stop.getClientRects().length > 0);
  const first = stops[0] ?? box;
  const last = stops[stops.length - 1] ?? box;
  const at = document.activeElement;
  const outside = !box.contains(at);
  if (event.shiftKey ? outside || at === first || at === box : outside || at === last) {
    event.preventDefault();
    (event.shiftKey ? last : first).focus();
  }
}

function onKey(event: KeyboardEvent) {
  const top = covers.findLast((cover) => cover.inView());
  if (event.isComposing) return;
  if (event.key === 'Escape') {
    event.preventDefault();
    top?.leave();
  } else if (event.key === 'Tab' && top?.box) keepInside(top.box, event);
}

function add(cover: Cover) {
  // Heard on its way down: a text field lets no key bubble up.
  if (covers.length === 0) document.addEventListener('keydown', onKey, true);
  covers.push(cover);
  return () => {
    covers.splice(covers.indexOf(cover), 1);
    if (covers.length === 0) document.removeEventListener('keydown', onKey, true);
  };
}

export function useCovering(box: RefObject<View | null>, leave: () => unknown, covering = true) {
  const inView = useInView();
  const newest = useNewest({ leave, inView });
  useBack(() => leave() !== false, covering);

  useEffect(() => {
    if (!covering) return;
    const element = box.current as unknown as HTMLElement | null;
    const before = document.activeElement as HTMLElement | null;
    // It takes the focus so that the keyboard begins here, not because it can be pressed.
    if (element) element.style.outline = 'none';
    const remove = add({ box: element, leave: () => newest.current.leave(), inView: () => newest.current.inView });
    return () => {
      remove();
      if (
        !document.activeElement ||
        document.activeElement === document.body ||
        element?.contains(document.activeElement)
      )
        before?.focus?.({ preventScroll: true });
    };
  }, [box, covering, newest]);

  useEffect(() => {
    const element = box.current as unknown as HTMLElement | null;
    if (covering && inView && !element?.contains(document.activeElement)) element?.focus({ preventScroll: true });
  }, [box, covering, inView]);
}
