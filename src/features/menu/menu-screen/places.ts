import type React from 'react';
import type { Animated } from 'react-native';
import type { LoyaltyScheme } from '@/core/model/loyalty';

type Places = {
  LoyaltyCounter: {
    loyalty: LoyaltyScheme[];
    top: number;
    translateY: Animated.AnimatedInterpolation<number>;
  };
};

/** What other subjects draw in the menu. A place that is still empty draws nothing. */
export const places: { [Name in keyof Places]?: React.ComponentType<Places[Name]> } = {};
