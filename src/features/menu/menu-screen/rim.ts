import { StyleSheet, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';

/** The rim above the list is of the list's own colour. */
export const rim = (): ViewStyle => {
  const { backgroundColor } = StyleSheet.flatten<ViewStyle>(themed<ViewStyle>('menu,container'));
  return backgroundColor === undefined ? {} : { backgroundColor };
};
