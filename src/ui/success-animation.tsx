import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from './icon';
import { colours, radius } from './look';
import { Motion } from './motion';

/** A disc that opens and a tick that follows, once. It leaves a margin in its place, as the loading ring does. */
export const SuccessAnimation = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={[styles.place, style]}>
    <Motion movement="zoomIn" duration={350} curve="ease-out" style={styles.disc}>
      <Motion movement="zoomIn" duration={300} delay={200} curve="ease-out">
        <Icon name="check" size={48} weight="solid" color={colours.paper} />
      </Motion>
    </Motion>
  </View>
);

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  place: { ...centred, width: 180, height: 180 },
  disc: { ...centred, width: 88, height: 88, borderRadius: radius.round, backgroundColor: colours.success },
});
