import { FlashList } from '@shopify/flash-list';
import type { Animated, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

export const MovingList = FlashList;

/** Below this nothing follows the list any more: the header stands still, and isn't drawn again for each frame. */
const headerEnd = 1000;

export function followScroll(scrollY: Animated.Value, onScroll: (offset: number) => void) {
  let last = 0;
  return ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    const followed = Math.min(y, headerEnd);
    if (followed !== last) scrollY.setValue(followed);
    last = followed;
    onScroll(y);
  };
}
