/*
 * Draws a round way back, 32 points wide, with the theme's picture in it or an icon; where it
 * stands is left to the caller's style.
 */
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
  // The reach of 20 points on each side makes 32 + 2 * 20 = 72 points to touch.
  return (
    <Touchable label="Back" hitSlop={20} onPress={onPress} style={[styles.circle, style]}>
      {picture ? (
        <Picture source={picture} contentFit="contain" style={[styles.picture, pictureStyle]} />
      ) : (
        <Icon name="angle-left" size={20} color={colours.ink} />
      )}
    </Touchable>
  );
}

/**
 * Shared by the circle and the picture, so that one fills the other. The page heading centres the
 * button by the same 32, so a new size has to go there too.
 */
const picture = { width: 32, height: 32, borderRadius: radius.round };

const styles = StyleSheet.create({
  circle: { ...picture, alignItems: 'center', justifyContent: 'center', backgroundColor: colours.tint },
  picture,
});
