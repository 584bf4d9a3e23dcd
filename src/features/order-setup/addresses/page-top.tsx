import { StyleSheet, View } from 'react-native';
import type { ThemeKeyPath } from '@/core/model/theme';
import { themed, themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { statusBarHeight } from '@/ui/screen-edges';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = { title: string; titleTheme: ThemeKeyPath; pictureTheme: ThemeKeyPath; onBack: () => void };

/** The title of a page about addresses, and the way back. */
export function PageTop({ title, titleTheme, pictureTheme, onBack }: Props) {
  const picture = themeImage('back_button');
  return (
    <View style={styles.top}>
      <StatusBarLook of="account" />
      <Text role="heading" style={themed(titleTheme, styles.title)}>
        {title}
      </Text>
      <Touchable
        label="Back"
        onPress={onBack}
        hitSlop={20}
        style={themed('product_modal,close_button,container', styles.back)}
      >
        {picture ? (
          <Picture source={picture} contentFit="contain" style={themed(pictureTheme, styles.picture)} />
        ) : (
          <Icon name="angle-left" size={20} color={colours.ink} />
        )}
      </Touchable>
    </View>
  );
}

const circle = { width: 32, height: 32, borderRadius: radius.round };

const styles = StyleSheet.create({
  top: { height: 64, marginTop: statusBarHeight, justifyContent: 'center' },
  title: { ...type.heading, textAlign: 'center' },
  back: {
    ...circle,
    position: 'absolute',
    left: space.wide,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  picture: circle,
});
