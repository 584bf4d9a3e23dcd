import type { StyleProp, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { themed, themeImage } from '@/core/theme';
import { colours } from '@/ui/look';
import { Picture } from '@/ui/picture';

/** What lies behind the account and its pages: the brand's picture. */
export const AccountGround = ({
  style = themed('account_modal,background,container'),
}: {
  style?: StyleProp<ViewStyle>;
}) => (
  <View style={[styles.ground, style]}>
    <Picture
      source={themeImage('account_background') ?? themeImage('welcome_background')}
      fade={0}
      style={themed('account_modal,background,image', styles.picture)}
    />
  </View>
);

const styles = StyleSheet.create({
  // White texts need a ground before the picture comes, and where it doesn't.
  ground: { ...StyleSheet.absoluteFill, backgroundColor: colours.ink },
  picture: { width: '100%', height: '100%' },
});
