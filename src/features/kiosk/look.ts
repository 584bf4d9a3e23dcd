import type { TextStyle, ViewStyle } from 'react-native';
import { colours, radius, space, type } from '@/ui/look';

// A screen that says one thing, to somebody a step away.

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

/** Its one button, which few need. */
export const wayOut = {
  paddingVertical: space.wide,
  paddingHorizontal: 2 * space.huge,
  borderRadius: radius.round,
  backgroundColor: colours.tint,
} as const satisfies ViewStyle;
