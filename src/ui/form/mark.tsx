/*
 * Draws the sign of a radio button or a checkbox, either from the theme's pictures or from a
 * bordered box with an icon in it. It takes no press and is hidden from screen readers, so the row
 * around it must carry the role and the checked state.
 */
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius } from '@/ui/look';
import { Picture } from '@/ui/picture';

type Props = {
  kind: 'radio' | 'checkbox';
  chosen: boolean;
  /** The theme's pictures of a ticked and an unticked box take its place, where it has them. */
  branded?: boolean;
  style?: StyleProp<ViewStyle>;
  styles?: { icon?: StyleProp<TextStyle>; picture?: StyleProp<ImageStyle> };
};

/** Shows whether something is chosen; what is pressed says so to a screen reader. */
export function Mark({ kind, chosen, branded = false, style, styles: own = {} }: Props) {
  // `kind` plays no part here: a branded radio button gets the same two pictures as a checkbox.
  // Where the theme has none for this state, the drawn mark below is used.
  const picture = branded && themeImage(chosen ? 'modifier_selected_icon' : 'modifier_unselected_icon');
  if (picture)
    return (
      <View aria-hidden style={[styles.place, style]}>
        <Picture source={picture} contentFit="contain" fade={0} style={[styles.picture, own.picture]} />
      </View>
    );
  // `styles.chosen` must follow `styles[kind]`, since its border colour replaces the faint one
  // from `edge`.
  return (
    <View aria-hidden style={[styles.place, styles[kind], chosen && styles.chosen, style]}>
      {chosen && (
        <Icon
          name={kind === 'radio' ? 'circle' : 'check'}
          size={kind === 'radio' ? 8 : 16}
          weight="solid"
          color={colours.paper}
          style={own.icon}
        />
      )}
    </View>
  );
}

const edge = { borderWidth: 1.5, borderColor: colours.inkFaint };

const styles = StyleSheet.create({
  place: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  picture: { width: '100%', height: '100%' },
  radio: { ...edge, borderRadius: radius.round },
  checkbox: { ...edge, borderRadius: 6 },
  chosen: { borderColor: colours.ink, backgroundColor: colours.ink },
});
