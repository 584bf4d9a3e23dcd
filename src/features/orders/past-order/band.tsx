/*
 * Draws a tinted, centred box with a small title, a place and, when children are given, a third
 * line.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/**
 * The keys are the same whichever page shows the band: look('title_text') gives
 * 'order_history_item,details,title_text'.
 */
const look = (part: string) => `order_history_item,details,${part}`;

/** Where an order went, or where the new one goes. */
export const Band = ({ title, where, children }: { title: string; where: string; children?: ReactNode }) => (
  <View style={themed(look('container'), styles.band)}>
    <Text style={themed(look('title_text'), styles.title)}>{title}</Text>
    <Text style={themed(look('address_text'), styles.where)}>{where}</Text>
    {children && <Text style={themed(look('time_text'), type.detail)}>{children}</Text>}
  </View>
);

/**
 * The place needs its own textAlign, as alignItems centres only the text's box and not the lines
 * of an address that wraps.
 */
const styles = StyleSheet.create({
  band: {
    alignItems: 'center',
    gap: space.tiny,
    padding: space.large,
    borderRadius: radius.large,
    backgroundColor: colours.tint,
  },
  title: { ...type.caption, letterSpacing: 1 },
  where: { ...type.strong, textAlign: 'center' },
});
