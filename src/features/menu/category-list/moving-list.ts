import { AnimatedFlashList } from '@shopify/flash-list';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

/** A list whose offset moves other things. On phones that happens beside the app's own work. */
export const MovingList = AnimatedFlashList;

export const followScroll = (scrollY: Animated.Value, onScroll: (offset: number) => void) =>
  Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
    useNativeDriver: true,
    listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => onScroll(nativeEvent.contentOffset.y),
  });
