/*
 * Shows the shared Strava help as a scrolling page under a header with the brand's logo, where
 * pressing the header's button calls `close`.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { themed, themeImage } from '@/core/theme';
import { Header } from '@/ui/header';
import { colours, column, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { help } from './texts';

/**
 * One text element holds the whole of `help`, since the string brings its own blank lines between
 * paragraphs.
 */
export const ConnectingStravaInfo = ({ close }: SceneProps<'connectingStravaInfo'>) => (
  <View style={themed('container_bg', styles.screen)}>
    <Header image={themeImage('header_logo')} onPress={close} style={styles.header} />
    <ScrollView contentContainerStyle={styles.page}>
      <Text role="heading" style={styles.title}>
        Connecting your strava
      </Text>
      <Text style={styles.help}>{help}</Text>
    </ScrollView>
  </View>
);

/**
 * The hairline is the thinnest line that the device can draw, so its width differs between
 * screens.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  header: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: '#ccc', backgroundColor: colours.paper },
  page: { ...column, gap: space.large, padding: space.wide },
  title: { ...type.heading, fontSize: 20, textAlign: 'center', textTransform: 'uppercase' },
  help: { ...type.detail, textAlign: 'center' },
});
