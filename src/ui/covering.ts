import { type RefObject, useEffect } from 'react';
import { AccessibilityInfo, type View } from 'react-native';
import { useBack } from './back';
import { useInView } from './in-view';

/** When a screen reader may go to what has just come: earlier, it is still moving. */
const settled = 350;

/**
 * For what covers the screen. While it does, and is in view, the back key (in a browser: Back and Escape) asks it to
 * leave and nothing else, a screen reader goes to it, and in a browser the keyboard stays in it. `leave` answers false
 * where it stays.
 */
export function useCovering(box: RefObject<View | null>, leave: () => unknown, covering = true) {
  useBack(() => leave() !== false, covering);

  const isInFront = useInView() && covering;
  useEffect(() => {
    if (!isInFront) return;
    const announcement = setTimeout(() => {
      if (box.current) AccessibilityInfo.sendAccessibilityEvent(box.current, 'focus');
    }, settled);
    return () => clearTimeout(announcement);
  }, [box, isInFront]);
}
