import { type ImageStyle, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Touchable } from '@/ui/touchable';

type Props = { onPress: () => void; style: StyleProp<ViewStyle>; pictureStyle: StyleProp<ImageStyle> };

/** The theme's own picture for going back, or an arrow. */
export function BackButton({ onPress, style, pictureStyle }: Props) {
  const picture = themeImage('back_button');
  return (
    <Touchable label="Back" hitSlop={8} onPress={onPress} style={[styles.circle, style]}>
      {picture ? (
        <Picture source={picture} contentFit="contain" style={[styles.picture, pictureStyle]} />
      ) : (
        <Icon name="arrow-left" size={18} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  picture: { width: '100%', height: '100%' },
});
