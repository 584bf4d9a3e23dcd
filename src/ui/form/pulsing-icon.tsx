import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '@/ui/icon';
import { colours, radius } from '@/ui/look';
import { Motion } from '@/ui/motion';

/** An icon on a small disc, with two rings that breathe around it. */
export const PulsingIcon = ({ name, style }: { name: string; style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={[styles.box, style]}>
    <Motion movement="breathe" duration={1500} loop alternate style={styles.ring} />
    <Motion movement="ripple" duration={1500} loop alternate style={styles.ring} />
    <View style={styles.disc}>
      <Icon name={name} size={20} color={colours.ink} />
    </View>
  </View>
);

const middle = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  box: { ...middle, width: 100, height: 100 },
  ring: { ...StyleSheet.absoluteFill, borderRadius: radius.round, backgroundColor: colours.shadow },
  disc: { ...middle, width: 40, height: 40, borderRadius: radius.round, backgroundColor: colours.paper },
});
