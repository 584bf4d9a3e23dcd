import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';
import type { ThemeTree } from '@/core/model/theme';
import type { PictureName } from '../pictures';

type Style = ViewStyle | TextStyle | ImageStyle;
type Elements = { [key: string]: string[] | Elements };

/**
 * What one screen brings to the theme. Its keys are those of the theme document, so values for the kiosk stand
 * under `kiosk` and those for the US under `US`, in `config` as in `elements`; classes and assets for the US are
 * called `US_` and the plain name.
 */
export type ThemePart = {
  /** Switches, texts and numbers. */
  config?: ThemeTree;
  /** Styles by name. */
  classes?: Record<string, Style>;
  /** The names of the styles that an element takes, the later ones winning. */
  elements?: Elements;
  assets?: Record<string, PictureName>;
};
