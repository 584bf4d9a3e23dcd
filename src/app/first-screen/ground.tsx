import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { themed } from '@/core/theme';
import { device } from '@/platform/device';
import { colours, textSize } from '@/ui/look';
import { Motion } from '@/ui/motion';

/** The brand's name until there is more to show, as on the page that loads the app in a browser. */
export const Ground = () => (
  <View style={themed('container_bg', styles.ground)}>
    <Text allowFontScaling={false} style={styles.name}>
      {device.appName}
    </Text>
    <Motion movement="fadeIn" delay={patience} style={styles.waiting}>
      <ActivityIndicator color={colours.ink} />
    </Motion>
  </View>
);

/** Milliseconds after which it moves. From the second start on, the loader covers it by then. */
const patience = 800;

const styles = StyleSheet.create({
  ground: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.ground },
  name: { fontSize: textSize.display, fontWeight: '800', color: colours.ink },
  waiting: { position: 'absolute', top: '50%', marginTop: 40 },
});
