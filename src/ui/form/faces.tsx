import type { ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { configured, isExactlyTrue, themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { Icon } from '@/ui/icon';
import { BrandAnimation } from '@/ui/loader/brand-animation';
import { colours, column, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture, type PictureSource } from '@/ui/picture';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { PulsingIcon } from './pulsing-icon';

// What stands in the place of content that hasn't come yet, that there is none of, or that couldn't be had.

type WaitingProps = {
  /** Where the theme keeps the spinner's colour. */
  colorKey?: string;
  style?: StyleProp<ViewStyle>;
  /**
   * Reaches the spinner alone; the brand's animation takes its look from the theme.
   */
  iconStyle?: StyleProp<ViewStyle>;
};

/**
 * The theme first decides between animation and spinner. `colorKey` replaces the key under which
 * the spinner's colour is looked up, not the colour itself, and grey is handed along as the
 * default.
 */
export function Waiting({ colorKey, style, iconStyle }: WaitingProps) {
  return (
    <Motion movement="fadeIn" role="progressbar" aria-label="Loading" style={[styles.face, style]}>
      {isExactlyTrue('custom_loading_animation') ? (
        <BrandAnimation style={themed('loading_screen,spinner', styles.animation)} />
      ) : (
        <Spinner size={50} color={configured(colorKey ?? 'loading_screen,loader_color', '#777777')} style={iconStyle} />
      )}
    </Motion>
  );
}

export type EmptyProps = {
  /**
   * Null, undefined and an empty string all leave the line out, so no gap remains for it.
   */
  title?: string | null;
  text?: string | null;
  picture?: PictureSource;
  /** Stands in where there is no picture. */
  icon?: string;
  /** The icon pulses, and shows above a picture too. */
  pulsing?: boolean;
  /** A count on the pulsing icon. */
  badge?: string;
  /** What the customer can do about it: a button. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  styles?: Partial<
    Record<'iconBox' | 'pictureBox', StyleProp<ViewStyle>> & Record<'title' | 'text', StyleProp<TextStyle>>
  > & { picture?: StyleProp<ImageStyle> };
};

/**
 * A picture wins over a still icon, while a pulsing icon is drawn in either case. With `icon`,
 * `pulsing` and `picture` all given, the icon stands first and the picture under it. A `badge`
 * without `pulsing` shows nowhere, and `own.iconBox` dresses whichever form the icon takes.
 */
export function Empty({ title, text, picture, icon, pulsing, badge, children, style, styles: own = {} }: EmptyProps) {
  return (
    <View style={[styles.face, style]}>
      {icon && pulsing && <PulsingIcon name={icon} badge={badge} style={[styles.above, own.iconBox]} />}
      {picture ? (
        <View style={[styles.above, own.pictureBox]}>
          <Picture source={picture} contentFit="contain" style={[styles.picture, own.picture]} />
        </View>
      ) : icon && !pulsing ? (
        <View style={[styles.above, styles.disc, own.iconBox]}>
          <Icon name={icon} size={32} weight="light" color={colours.inkSoft} />
        </View>
      ) : null}
      {title ? <Text style={[styles.title, own.title]}>{title}</Text> : null}
      {text ? <Text style={[styles.text, own.text]}>{text}</Text> : null}
      {children ? <View style={styles.action}>{children}</View> : null}
    </View>
  );
}

type FailedProps = Pick<EmptyProps, 'title' | 'text' | 'style' | 'styles'> & { onRetry?: () => void };

/**
 * The default texts stand in for undefined only: a `title` of null draws no title at all. Without
 * `onRetry` the children are undefined, so `Empty` leaves out the button's box too.
 */
export function Failed({
  title = 'Something went wrong',
  text = 'Please check your internet connection and try again.',
  onRetry,
  ...rest
}: FailedProps) {
  return (
    <View role="alert" style={styles.whole}>
      <Empty icon="exclamation-circle" title={title} text={text} {...rest}>
        {onRetry && <Button title="RETRY" onPress={onRetry} />}
      </Empty>
    </View>
  );
}

/**
 * `whole` and `face` both have to grow, or the failure face would not fill its parent and its
 * content would sit at the top. They grow from their content's height, so a long text can still
 * make them taller.
 */
const styles = StyleSheet.create({
  whole: { flexGrow: 1 },
  face: { ...column, flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: space.huge },
  animation: { width: 100, height: 100 },
  above: { marginBottom: space.large },
  picture: { width: 100, height: 100 },
  disc: { padding: space.wide, borderRadius: radius.round, backgroundColor: colours.tint },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.body, marginTop: space.small, textAlign: 'center', color: colours.inkSoft },
  action: { width: '100%', maxWidth: 280, marginTop: space.wide },
});
