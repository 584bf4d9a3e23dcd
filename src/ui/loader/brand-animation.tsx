import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { configured } from '@/core/theme';
import { colours, radius, space } from '@/ui/look';
import { Motion } from '@/ui/motion';

/** The brand's own sign of waiting, which a theme switches on: three drops of sauce that swell one after the other. */
export function BrandAnimation({ playing, style }: { playing?: boolean; style?: StyleProp<ViewStyle> }) {
  const backgroundColor = configured('loading_screen,loader_color', colours.ink);
  return (
    <View aria-hidden style={[styles.row, style]}>
      {[0, 200, 400].map((delay) => (
        <Motion
          key={delay}
          movement="swell"
          duration={1400}
          delay={delay}
          curve="ease-in-out"
          loop
          playing={playing}
          style={[styles.drop, { backgroundColor }]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.small },
  drop: { width: 14, height: 14, borderRadius: radius.round },
});
