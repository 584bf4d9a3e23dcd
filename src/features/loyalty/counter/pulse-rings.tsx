import { StyleSheet, View } from 'react-native';
import { radius } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { wantsLessMotion } from '@/ui/motion/calm';

/** Milliseconds between two rings; three are under way at a time. */
const beat = 1150;

/** Soft rings that keep swelling out of the middle: the customer is checked in. */
export const PulseRings = () => (
  <View aria-hidden style={styles.place}>
    {[0, 1, 2].map((ring) =>
      wantsLessMotion() ? (
        <View key={ring} style={[styles.ring, { opacity: 0.3, transform: [{ scale: (ring + 1) / 4 }] }]} />
      ) : (
        <Motion
          key={ring}
          movement="spread"
          duration={3 * beat}
          delay={ring * beat}
          curve="linear"
          loop
          style={styles.ring}
        />
      ),
    )}
  </View>
);

const styles = StyleSheet.create({
  place: { width: 180, height: 180 },
  ring: { ...StyleSheet.absoluteFill, borderRadius: radius.round, backgroundColor: '#7CC4F0' },
});
