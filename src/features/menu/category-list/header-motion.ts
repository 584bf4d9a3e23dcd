import type { Animated } from 'react-native';
import { isExactlyTrue } from '@/core/theme';

export type HeaderHeights = { promotionsHeight: number; headerHeight: number; categoryHeaderHeight: number };

/** How the parts of the header move with the list; each is an animated number. */
export type HeaderMotion = Record<
  'toggle' | 'logo' | 'tabs' | 'backdrop' | 'shadowOpacity' | 'backdropOpacity',
  Animated.AnimatedInterpolation<number>
>;

/** How far a pull past the list's top is followed. */
const pull = -400;
/** How much of the backdrop shows below the header before the tabs have arrived there. */
const rim = 15;

export function headerMotion(scrollY: Animated.Value, heights: HeaderHeights): HeaderMotion {
  const { promotionsHeight: promotions, categoryHeaderHeight: tabs } = heights;
  const follow = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });

  return {
    toggle: follow([pull, 0], [400, 0]),
    logo: follow([pull, 0], [200, 0]),
    // The tabs scroll away with the promotions, then stay below the header.
    tabs: follow([pull, 0, promotions], [isExactlyTrue('menu,header,static_tabs') ? 0 : 400, 0, -promotions]),
    backdrop:
      promotions > 0
        ? follow([pull, 0, Math.max(0, promotions - tabs), promotions], [400 - tabs + rim, rim - tabs, rim - tabs, 0])
        : follow([pull, 0], [400, 0]),
    shadowOpacity: follow([0, 10], [0, 0.4]),
    backdropOpacity: follow([0, 10], [0, 1]),
  };
}
