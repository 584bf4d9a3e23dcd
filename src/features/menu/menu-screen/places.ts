import type React from 'react';
import type { Animated } from 'react-native';
import type { LoyaltyScheme } from '@/core/model/loyalty';

type Places = {
  PromotionsCarousel: object;
  LoyaltyCounter: {
    loyalty: LoyaltyScheme[];
    top: number;
    translateY: Animated.AnimatedInterpolation<number>;
  };
  /** Decides by itself when to offer something. */
  Upsells: object;
};

/** What other subjects draw in the menu. A place that is still empty draws nothing. */
export const places: { [Name in keyof Places]?: React.ComponentType<Places[Name]> } = {};
