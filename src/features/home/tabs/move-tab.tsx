import { StyleSheet, View } from 'react-native';
import { configured, themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { colours, textSize } from '@/ui/look';
import { Text } from '@/ui/text';

/** Keeps the place of a page to come. */
export const MoveTab = () => (
  <View style={themed('move_tab,container', styles.page)}>
    <Text style={themed('move_tab,coming_soon, text', styles.text)}>
      {configured('move_tab,coming_soon_text', 'Coming Soon!')}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontFamily: fonts.bold, fontSize: textSize.title, color: colours.ink },
});
