/*
 * Supplies the pieces from which the sign-in sheets are put together: lists of theme paths, heads,
 * lines of text, boxes for fields and buttons, an error box and the terms. The exported heads all
 * go through the private Header and differ in the paths, picture and arrow that they hand it.
 * Styling goes through themed(), which gets theme paths together with a fallback from the style
 * sheet at the end. The pieces hold no state: what they show follows from their props, the theme
 * and the device.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Refusal } from '@/core/session/customer';
import { themed, themeImage } from '@/core/theme';
import { themeLink } from '@/core/theme/links';
import { device } from '@/platform/device';
import { Button, type ButtonProps } from '@/ui/button';
import { ErrorText } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { buttonRoom, colours, column, isShown, space, touchSize, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { homeBarHeight, isNotchedPhone } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** A theme's path, and on notched iPhones the one that is laid over it. */
const withNotch = (path: string) => (isNotchedPhone ? [path, `${path}_iphone_x`] : [path]);

/** The theme's styles of a sheet that has none of its own. */
export const plainThemes = { handle: ['content_modal,drag_icon'], panel: ['content_modal,content_container_modal'] };

/** Those of the steps of signing in. */
export const signUpThemes = {
  screen: ['content_modal,screen_container_modal', 'signup_modal,screen_container_modal'],
  overlay: ['signup_modal,overlay_container', 'content_modal,modal_background', 'signup_modal,modal_background'],
  content: ['signup_modal,draggable_container', ...withNotch('signup_modal,content_container')],
  strip: ['signup_modal,drag_container'],
  handle: ['content_modal,drag_icon', 'signup_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'signup_modal,content_container_modal'],
};

/**
 * On a notched iPhone these are three paths, the last being signup_modal,nav_container_iphone_x;
 * elsewhere they are two. The list is built once, when the module loads.
 */
export const headerThemes = ['content_modal,nav_container', ...withNotch('signup_modal,nav_container')];

/** The brand's picture; it shows only where the theme displays it. */
export function HeaderPicture() {
  const picture = themeImage('signin_image');
  // The fallback has display 'none', so the picture stays hidden until the theme's own value
  // replaces that.
  const style = themed('signup_modal,header_image', styles.picture);
  // Both an image and a displayed style are needed. Otherwise nothing is rendered at all, so no
  // hidden Picture is mounted.
  return picture && isShown(style) ? <Picture source={picture} contentFit="contain" style={style} /> : null;
}

type HeaderProps = {
  title: string;
  themes: string[];
  /**
   * Header puts content_modal,title_text before these by itself, so callers pass just what they
   * add.
   */
  titleThemes: string[];
  /**
   * Without it no arrow is drawn.
   */
  onBack?: () => void;
  /** The sheet's round cross has the arrow's usual place. */
  hasCross?: boolean;
  /**
   * Rendered inside the head's box, before the title.
   */
  above?: ReactNode;
};

/**
 * The arrow is positioned absolutely, so it takes no room from the title; the head's side padding
 * keeps the two apart. That is why hasCross switches both together: the padding grows from 64 to
 * 100 when the arrow moves in to 60. Changing one alone could put a long title under the arrow.
 */
const Header = ({ title, themes, titleThemes, onBack, hasCross, above }: HeaderProps) => (
  <View style={themed(themes, hasCross ? styles.headerBesideCross : styles.header)}>
    {above}
    <Sheet.Title style={themed(['content_modal,title_text', ...titleThemes], styles.title)}>{title}</Sheet.Title>
    {onBack && (
      <Touchable
        label="Back"
        onPress={onBack}
        style={themed(backThemes, hasCross ? styles.backBesideCross : styles.back)}
      >
        <Icon name="angle-left" style={themed('content_modal,nav_back_icon', styles.arrow)} />
      </Touchable>
    )}
  </View>
);

/**
 * Header stands above this and still may use it, because it reads the list when it renders, after
 * the module has run.
 */
const backThemes = ['content_modal,nav_back_container', 'signup_modal,nav_back_container'];

/**
 * The rest is spread last, so a caller's themes replace the default path instead of adding to it.
 */
export const PlainHeader = ({ titleThemes = [], ...rest }: Partial<HeaderProps> & { title: string }) => (
  <Header themes={['content_modal,nav_container']} titleThemes={titleThemes} {...rest} />
);

/** The head of a step of signing in. */
export const StepHeader = ({ title }: { title: string }) => (
  <Header title={title} themes={headerThemes} titleThemes={['signup_modal,title_text']} above={<HeaderPicture />} />
);

/** The head of a view that leads back to the sign-in view. */
export const BackHeader = ({ title, theme, onBack }: { title: string; theme: string; onBack: () => void }) => (
  <Header
    title={title}
    themes={[
      'content_modal,nav_container',
      theme,
      `signup_modal,create_account_header${isNotchedPhone ? '_iphone_x' : ''}`,
    ]}
    titleThemes={['signup_modal,title_text']}
    hasCross
    onBack={onBack}
  />
);

type LineProps = { children: ReactNode; themes?: string[] };

/** The text below a head. */
export const Line = ({ children, themes = ['content_modal,body_text'] }: LineProps) => (
  <Text style={themed(themes, styles.line)}>{children}</Text>
);

/**
 * Passing themes replaces Line's default, so the shared body_text path has to be named again here.
 */
export const StepLine = ({ children }: LineProps) => (
  <Line themes={['content_modal,body_text', 'signup_modal,body_text']}>{children}</Line>
);

/**
 * Has the same side inset as Line, so that fields and the text above them line up. Without themes
 * no path is passed, and the fallback alone sets the room.
 */
export const Fields = ({ children, themes = [] }: LineProps) => (
  <View style={themed(themes, styles.fields)}>{children}</View>
);

export const savingFailed = 'Something went wrong. Please check your internet connection and try again.';

/**
 * Exported by itself because the details form also shows it right at the mobile field.
 */
export const numberTaken = 'An account using this phone number already exists';

/**
 * Just one refusal has a text of its own. Any other value, including one added to Refusal later,
 * reads as a failed connection.
 */
export const refusalText = (refusal: Refusal) => (refusal === 'INVALID_CUSTOMER_ACTION' ? numberTaken : savingFailed);

/** What went wrong that is about no single field. */
export const Problem = ({ text, of = 'signup_modal' }: { text?: string | null; of?: string }) =>
  text ? (
    <View style={themed(`${of},error_container`, styles.problem)}>
      <ErrorText style={themed(`${of},error_text`, styles.problemText)}>{text}</ErrorText>
    </View>
  ) : null;

export function Terms() {
  const open = themeLink('app_terms');
  // Without a link the whole sentence is left out, not just its last words. The blank before the
  // link is inside the template string, since JSX drops white space at line breaks; the full stop
  // stands outside the link, so it is neither underlined nor pressable as part of it.
  return open ? (
    <Text style={themed('signup_modal,terms_text', styles.terms)}>
      {`By creating an account you agree to ${device.appName} `}
      <Text role="link" onPress={open} style={styles.link}>
        App Terms
      </Text>
      .
    </Text>
  ) : null;
}

/** `theme` is the path of the box round it. */
export const FormButton = ({ theme = [], ...button }: ButtonProps & { theme?: string | [] }) => (
  <View style={themed(theme, styles.button)}>
    <Button parent="signup_modal" {...button} />
  </View>
);

/** The room below a view's last line. */
export const Foot = () => <View style={styles.foot} />;

/**
 * A theme of signup_modal,skip gives signup_modal,skip_container for the box and
 * signup_modal,skip_text for the text. Without a theme both get an empty list of paths.
 */
type TextButtonProps = { title: string; onPress: () => void; theme?: string };

/** `theme` is what the paths of its box and its text begin with. */
export const TextButton = ({ title, onPress, theme }: TextButtonProps) => (
  <Touchable onPress={onPress} style={themed(theme ? `${theme}_container` : [], styles.textButton)}>
    <Text style={themed(theme ? `${theme}_text` : [], styles.buttonText)}>{title}</Text>
  </Touchable>
);

/**
 * The bar's own path ends in skip_button_container, the inner button's in skip_container, so a
 * theme styles them separately. The bottom padding includes the home bar's height, which keeps the
 * button above it.
 */
export const SkipBar = ({ onPress }: { onPress: () => void }) => (
  <View style={themed('signup_modal,skip_button_container', styles.skipBar)}>
    <TextButton title="SKIP THIS STEP" theme="signup_modal,skip" onPress={onPress} />
  </View>
);

/** The room between a sheet's sides and its fields, which is that of its buttons. */
export const inset = space.wide;

/**
 * Stands outside the style sheet because headerBesideCross spreads it, and an object literal can't
 * refer to its own entries while it is being built.
 */
const header = { ...column, marginTop: 36, paddingHorizontal: 64 };

/**
 * The ViewStyle annotation keeps 'absolute' and 'center' as literal types; as plain strings they
 * would not fit what StyleSheet.create accepts.
 */
const back: ViewStyle = {
  position: 'absolute',
  top: -7,
  left: space.large,
  width: touchSize,
  height: touchSize,
  alignItems: 'center',
  justifyContent: 'center',
};

/**
 * Must come after header and back, which are read at once, while the components above read their
 * styles only on rendering. In the spreads the later value wins: backBesideCross is back with left
 * 60. Foot adds the home bar to its 20, so a bar of 34 would make it 54 high.
 */
const styles = StyleSheet.create({
  header,
  headerBesideCross: { ...header, paddingHorizontal: 100 },
  picture: { display: 'none', alignSelf: 'center', width: 68, height: 68, marginBottom: space.medium },
  title: { ...type.title, marginTop: 0, marginHorizontal: 0 },
  back,
  backBesideCross: { ...back, left: 60 },
  arrow: { fontSize: 26, color: colours.ink },
  line: { ...column, ...type.body, marginTop: space.small, paddingHorizontal: inset, textAlign: 'center' },
  fields: { ...column, marginTop: space.medium, paddingHorizontal: inset },
  problem: { ...column, marginBottom: space.tiny, paddingHorizontal: inset },
  problemText: { textAlign: 'center' },
  terms: { ...column, ...type.detail, fontSize: 13, paddingHorizontal: inset, textAlign: 'center' },
  link: { color: colours.ink, textDecorationLine: 'underline' },
  button: { ...column, ...buttonRoom, marginTop: space.medium },
  foot: { height: 20 + homeBarHeight },
  textButton: { alignSelf: 'center', justifyContent: 'center', minHeight: touchSize, paddingHorizontal: space.large },
  buttonText: { ...type.label, textAlign: 'center' },
  skipBar: {
    paddingTop: space.tiny,
    paddingBottom: space.tiny + homeBarHeight,
    borderTopWidth: 1,
    borderTopColor: colours.line,
  },
});
