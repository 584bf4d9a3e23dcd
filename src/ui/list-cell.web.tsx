import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

// A list that uses its rows again leaves them anywhere in the page, whose order Tab and screen readers follow.

const positions = new WeakMap<Element, number>();
const shuffled = new Set<Element>();

/** Milliseconds without a new row after which a list counts as standing still. */
const rest = 700;
let resting: ReturnType<typeof setTimeout> | undefined;

/** Without it a row that is moved loses the tap that is on it, and how far it was scrolled sideways. */
const canMove = (list: Element) => typeof list.moveBefore === 'function';

function putInOrder(list: Element) {
  const focused = document.activeElement as HTMLElement | null;
  const rows = [...list.children].sort((a, b) => (positions.get(a) ?? 0) - (positions.get(b) ?? 0));
  rows.forEach((row, at) => {
    if (list.children[at] !== row) list[canMove(list) ? 'moveBefore' : 'insertBefore'](row, list.children[at]);
  });
  if (document.activeElement !== focused) focused?.focus({ preventScroll: true });
  shuffled.delete(list);
}

function tidy(isNeeded: boolean) {
  for (const list of shuffled) {
    if (!list.isConnected) shuffled.delete(list);
    else if (isNeeded || canMove(list)) putInOrder(list);
  }
}

const beforeTab = ({ key }: KeyboardEvent) => key === 'Tab' && tidy(true);

export function ListCell({ ref, index, ...props }: ViewProps & { ref?: Ref<View>; index: number }) {
  const box = useRef<View>(null);
  useImperativeHandle(ref, () => box.current as View, []);
  useLayoutEffect(() => {
    const row = box.current as unknown as HTMLElement;
    positions.set(row, index);
    if (row.parentElement) shuffled.add(row.parentElement);
    window.addEventListener('keydown', beforeTab, true);
    clearTimeout(resting);
    resting = setTimeout(tidy, rest, false);
  }, [index]);
  return <View ref={box} {...props} />;
}
