import { type RefObject, useEffect, useRef } from 'react';
import { AccessibilityInfo, BackHandler, type View } from 'react-native';

/** When a screen reader may go to what has just come: earlier, it is still moving. */
const settled = 350;

/**
 * For what covers the screen. While it does, a press of the back button (in a browser: Escape) asks it to leave and
 * nothing else, a screen reader goes to it, and in a browser the keyboard stays in it.
 */
export function useCovering(box: RefObject<View | null>, leave: () => void, covering = true) {
  const newest = useRef(leave);
  useEffect(() => {
    newest.current = leave;
  });

  useEffect(() => {
    if (!covering) return;
    const back = BackHandler.addEventListener('hardwareBackPress', () => {
      newest.current();
      return true;
    });
    const announcement = setTimeout(() => {
      if (box.current) AccessibilityInfo.sendAccessibilityEvent(box.current, 'focus');
    }, settled);
    return () => {
      back.remove();
      clearTimeout(announcement);
    };
  }, [box, covering]);
}
