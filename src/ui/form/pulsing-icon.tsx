/*
 * Draws an icon on a disc in the middle of two looping rings, with an optional count at the disc's
 * corner. The whole is hidden from screen readers, the count included, so whatever the count tells
 * must also be said in text elsewhere.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';

type Props = { name: string; badge?: string; style?: StyleProp<ViewStyle> };

/** An icon on a small disc, with two rings that breathe around it. */
export const PulsingIcon = ({ name, badge, style }: Props) => (
  <View aria-hidden style={[styles.box, style]}>
    <Motion movement="breathe" duration={1500} loop direction="alternate" style={styles.ring} />
    <Motion movement="ripple" duration={1500} loop direction="alternate" style={styles.ring} />
    <View style={styles.disc}>
      <Icon name={name} size={20} color={colours.ink} />
      {badge && <Text style={styles.badge}>{badge}</Text>}
    </View>
  </View>
);

const middle = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The rings fill the box of 100 and come before the disc of 40, which therefore lies on top of
 * them. The badge is placed against the disc, not the box, and its width is fixed at one line's
 * height, so it suits only a very short count.
 */
const styles = StyleSheet.create({
  box: { ...middle, width: 100, height: 100 },
  ring: { ...StyleSheet.absoluteFill, borderRadius: radius.round, backgroundColor: colours.shadow },
  disc: { ...middle, width: 40, height: 40, borderRadius: radius.round, backgroundColor: colours.paper },
  badge: {
    ...type.caption,
    position: 'absolute',
    top: -space.hair,
    right: -space.hair,
    width: type.caption.lineHeight,
    overflow: 'hidden',
    borderRadius: radius.small,
    textAlign: 'center',
    color: colours.paper,
    backgroundColor: colours.ink,
  },
});
