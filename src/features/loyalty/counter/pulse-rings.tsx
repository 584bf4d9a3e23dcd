import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { radius } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { wantsLessMotion } from '@/ui/motion/calm';

/** Milliseconds between two rings; three are under way at a time. */
const beat = 1150;

/** Soft rings that keep swelling out of the middle: the customer is checked in. */
export function PulseRings() {
  const look = themed('counter_modal,ring', styles.ring);
  return (
    <View aria-hidden style={styles.place}>
      {[0, 1, 2].map((ring) =>
        wantsLessMotion() ? (
          <View key={ring} style={[look, { opacity: 0.3, transform: [{ scale: (ring + 1) / 4 }] }]} />
        ) : (
          <Motion
            key={ring}
            movement="spread"
            duration={3 * beat}
            delay={ring * beat}
            curve="linear"
            loop
            style={look}
          />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { width: 180, height: 180 },
  ring: { ...StyleSheet.absoluteFill, borderRadius: radius.round, backgroundColor: '#7CC4F0' },
});
