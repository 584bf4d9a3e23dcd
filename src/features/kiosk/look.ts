import type { TextStyle, ViewStyle } from 'react-native';
import { colours, radius, space, type } from '@/ui/look';

// Styles of the kiosk's full-screen messages, which are read from a step away.

export const middle = {
  flex: 1,
  alignItems: 'center',
  justifyContent: 'center',
  gap: space.huge,
  paddingHorizontal: '12%',
} as const satisfies ViewStyle;

export const headline = {
  ...type.display,
  textAlign: 'center',
  textTransform: 'uppercase',
} as const satisfies TextStyle;

/** The button that leaves such a screen. */
export const wayOut = {
  paddingVertical: space.wide,
  paddingHorizontal: 2 * space.huge,
  borderRadius: radius.round,
  backgroundColor: colours.tint,
} as const satisfies ViewStyle;
