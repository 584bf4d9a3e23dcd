/*
 * Draws a bar with a title or a picture in its middle, a button at the left, and a text or icon
 * button at the right. It keeps no state: the props decide what is shown and what a press does.
 * Unless the style sets a height, the bar is as high as the status bar plus its own part. The left
 * button and the middle hang from the bottom edge, while the right buttons are measured from the
 * top.
 */
import {
  type ImageStyle,
  Platform,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { fonts } from './fonts';
import { Icon } from './icon';
import { colours, radius } from './look';
import { Picture, type PictureSource } from './picture';
import { isNotchedPhone, statusBarHeight } from './screen-edges';
import { Text } from './text';
import { Touchable } from './touchable';

export type HeaderProps = {
  /** Its height is the bar's; in a list of styles a height doesn't count. */
  style?: StyleProp<ViewStyle>;
  /** The lower bar of a sheet. */
  modal?: boolean;
  /**
   * The title stays where it is without the button, as both are positioned absolutely.
   */
  hideBackButton?: boolean;
  /** Pressing the left button. */
  onPress?: () => void;
  /**
   * Holds for the left button alone; the text button has its own property.
   */
  disabled?: boolean;
  /** Of the left button; a Font Awesome 5 name. */
  icon?: string;
  /**
   * Only the left icon takes it; those at the right keep the default size of `Icon`.
   */
  iconSize?: number;
  /**
   * Null or empty draws no title. Given together with `image`, it stands above the picture.
   */
  title?: string | null;
  titleStyle?: StyleProp<TextStyle>;
  image?: PictureSource;
  imageStyle?: StyleProp<ImageStyle>;
  /**
   * Null or empty draws no button. The buttons at the right lie in the same place, so two shown
   * together cover each other.
   */
  actionButton?: string | null;
  onActionPress?: () => void;
  /** The text button can be pressed only where this is false. */
  isActionButtonDisabled?: boolean;
  showMapIcon?: boolean;
  showListIcon?: boolean;
  /** For the map and the list icon. */
  onMapPress?: () => void;
  showEditCardIcon?: boolean;
  onEditCardIconPress?: () => void;
  showBasketIcon?: boolean;
  onBasketPress?: () => void;
  /**
   * Shown in a badge on the basket icon and read out with it: 3 gives "Cart, 3". At 0 there is no
   * badge, and the label is just "Cart".
   */
  count?: number;
};

/**
 * A list is an object without a `height` key, so it gives undefined and the bar falls back to its
 * own height. That result is put last in the bar's styles, so a height inside a list can't win
 * there either.
 */
const heightIn = (style: StyleProp<ViewStyle>) => (style && 'height' in style ? style.height : undefined);

/** The bar at the top of screens and sheets that draw their own. */
export function Header({
  style,
  modal = false,
  hideBackButton,
  onPress,
  disabled,
  icon = 'angle-left',
  iconSize = 20,
  title,
  titleStyle,
  image,
  imageStyle,
  actionButton,
  onActionPress,
  isActionButtonDisabled,
  showMapIcon,
  showListIcon,
  onMapPress,
  showEditCardIcon,
  onEditCardIconPress,
  showBasketIcon,
  onBasketPress,
  count = 0,
}: HeaderProps) {
  // Goes with the bar's height: over a status bar of 40, a screen's bar is 90 high with parts of
  // 50, and a sheet's is 50 high with parts of 45.
  const part = modal ? styles.partOfSheet : styles.part;
  return (
    <View style={[styles.bar, style, { height: heightIn(style) ?? (modal ? 10 : 50) + statusBarHeight }]}>
      {!hideBackButton && (
        <Touchable
          onPress={onPress}
          disabled={disabled}
          hitSlop={10}
          label={icon === 'times' ? 'Close' : 'Back'}
          style={[part, styles.left]}
        >
          <Icon name={icon} size={iconSize} />
        </Touchable>
      )}
      <View style={[part, styles.middle]}>
        {title ? (
          <Text role="heading" numberOfLines={1} style={[styles.title, titleStyle]}>
            {title}
          </Text>
        ) : null}
        {image ? <Picture source={image} contentFit="contain" style={[styles.image, imageStyle]} /> : null}
      </View>
      {actionButton ? (
        <RightButton onPress={onActionPress} disabled={isActionButtonDisabled !== false}>
          <Text style={isActionButtonDisabled === false ? styles.action : styles.actionDisabled}>{actionButton}</Text>
        </RightButton>
      ) : null}
      {showMapIcon && <RightButton label="Map" icon="map" onPress={onMapPress} />}
      {showListIcon && <RightButton label="List" icon="list-ul" onPress={onMapPress} />}
      {showEditCardIcon && <RightButton label="Edit card" icon="ellipsis-v" onPress={onEditCardIconPress} />}
      {showBasketIcon && (
        <RightButton label={count > 0 ? `Cart, ${count}` : 'Cart'} icon="shopping-cart" onPress={onBasketPress}>
          {count > 0 && (
            <View style={styles.badge}>
              <Text style={styles.count}>{count}</Text>
            </View>
          )}
        </RightButton>
      )}
    </View>
  );
}

/**
 * All but `icon` and `children` is passed on to `Touchable`. The text button gives neither a label
 * nor an icon, only its text as a child.
 */
type RightButtonProps = {
  label?: string;
  icon?: string;
  onPress?: () => void;
  disabled?: boolean;
  children?: React.ReactNode;
};

/** All of them share one place. What lies below the bar stays free of their reach. */
const RightButton = ({ icon, children, ...rest }: RightButtonProps) => (
  <Touchable {...rest} hitSlop={rightReach} style={styles.right}>
    {icon && <Icon name={icon} />}
    {children}
  </Touchable>
);

/**
 * Comes on top of the button's own 50 points, so the width that takes a press can grow to 130.
 */
const rightReach = { top: 40, right: 40, left: 40 };

/**
 * With `bottom: 0`, the height that the status bar adds stays free above the parts.
 */
const part: ViewStyle = { position: 'absolute', bottom: 0, alignItems: 'center', justifyContent: 'center' };

/**
 * `right` doesn't share `part`: it lies 40 points from the top on a notched iPhone, 20 on another,
 * and 0 on other platforms. Its `zIndex` keeps it above the middle.
 */
const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: 'rgba(0,0,0,0.1)',
  },
  part: { ...part, height: 50 },
  partOfSheet: { ...part, height: 45 },
  left: { left: '2.5%', width: 50 },
  middle: { width: '65%', alignSelf: 'center' },
  title: { width: '100%', fontFamily: fonts.bold, fontSize: 16, textAlign: 'center' },
  image: { width: 42, height: 35, marginBottom: 10 },
  right: {
    position: 'absolute',
    zIndex: 1,
    top: Platform.select({ ios: isNotchedPhone ? 40 : 20, default: 0 }),
    right: '2.5%',
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
  },
  action: { fontFamily: fonts.bold, fontSize: 14 },
  actionDisabled: { fontFamily: fonts.bold, fontSize: 14, color: '#777' },
  badge: {
    position: 'absolute',
    top: 7,
    right: 10,
    width: 15,
    height: 15,
    borderRadius: radius.small,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000',
  },
  count: { fontFamily: fonts.bold, fontSize: 8, color: colours.paper },
});
