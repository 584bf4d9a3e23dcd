import { type RefObject, useEffect, useRef } from 'react';
import type { View } from 'react-native';

type Cover = { box: HTMLElement | null; leave: () => void };

/** The last one is on top, and the keyboard is its own. */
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
  const top = covers[covers.length - 1];
  if (event.isComposing) return;
  if (event.key === 'Escape') {
    event.preventDefault();
    top?.leave();
  } else if (event.key === 'Tab' && top?.box) keepInside(top.box, event);
}

function add(cover: Cover) {
  if (covers.length === 0) document.addEventListener('keydown', onKey);
  covers.push(cover);
  return () => {
    covers.splice(covers.indexOf(cover), 1);
    if (covers.length === 0) document.removeEventListener('keydown', onKey);
  };
}

export function useCovering(box: RefObject<View | null>, leave: () => void, covering = true) {
  const newest = useRef(leave);
  useEffect(() => {
    newest.current = leave;
  });

  useEffect(() => {
    if (!covering) return;
    const element = box.current as unknown as HTMLElement | null;
    const before = document.activeElement as HTMLElement | null;
    // It takes the focus so that the keyboard begins here, not because it can be pressed.
    if (element) element.style.outline = 'none';
    const remove = add({ box: element, leave: () => newest.current() });
    if (!element?.contains(before)) element?.focus({ preventScroll: true });
    return () => {
      remove();
      if (
        !document.activeElement ||
        document.activeElement === document.body ||
        element?.contains(document.activeElement)
      )
        before?.focus?.({ preventScroll: true });
    };
  }, [box, covering]);
}
