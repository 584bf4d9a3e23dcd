import { Platform, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { fonts } from './fonts';

// The one scale for what screens draw by default. A brand's theme is laid over it.

export const colours = {
  /** Texts and icons. */
  ink: '#210F0E',
  /** What is said in passing: descriptions, labels, hints. */
  inkSoft: '#6E6E6E',
  /** What can't be used now. */
  inkFaint: '#999999',
  /** Beneath a screen. */
  ground: '#F8F2E8',
  /** Cards, sheets and fields; texts on what is dark. */
  paper: '#FFFFFF',
  /** Chips, small round buttons, the place of a picture. It is clear, and so suits any ground. */
  tint: 'rgba(33,15,14,0.06)',
  /** Borders and dividers. */
  line: 'rgba(33,15,14,0.14)',
  /** Over what lies behind. */
  shade: 'rgba(0,0,0,0.45)',
  /** Beneath white texts, or round a notice that stops everything. */
  veil: 'rgba(0,0,0,0.75)',
  shadow: '#000000',
  error: '#D83C31',
  success: '#2F6B3C',
} as const;

/** Distances in points. */
export const space = { hair: 2, tiny: 4, small: 8, medium: 12, large: 16, wide: 24, huge: 32 } as const;

export const radius = { small: 8, medium: 12, large: 16, sheet: 24, round: 999 } as const;

/** The least height and width of what is pressed. */
export const touchSize = 44;

/** Round the main button of a sheet: with the button's own margin it brings it level with the fields, at 24 points. */
export const buttonRoom = { paddingHorizontal: space.tiny } as const satisfies ViewStyle;

/** On wide windows texts, forms and buttons keep to a column. */
export const column = { width: '100%', maxWidth: 560, alignSelf: 'center' } as const satisfies ViewStyle;

/** A row of a picture, `rowTexts` and an end. In a zoomed window they go below each other, and leave the texts room. */
export const wrappingRow = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'center',
  alignContent: 'center',
} as const satisfies ViewStyle;

export const rowTexts = { flex: 1, minWidth: 88 } as const satisfies ViewStyle;

/** For a text whose line takes its height from the font, so that a theme may enlarge it. */
export const textSize = { caption: 12, detail: 14, body: 16, heading: 18, title: 24, display: 32 } as const;

/** For what clips its content: a browser would scroll it to whatever takes the focus beyond its edge, and leave it so. */
export const unscrolled = Platform.select({ web: { overflow: 'clip' } as object });

/** For what is covered in a browser: out of the keyboard's reach and not painted, yet still laid out. */
export const unpainted: ViewStyle = Platform.select<object>({ web: { visibility: 'hidden' }, default: {} });

/** Whether the theme lets a part show, for those that are better not made at all than hidden. */
export const isShown = (style: StyleProp<Pick<ViewStyle, 'display'>>) => StyleSheet.flatten(style)?.display !== 'none';

const face = (fontFamily: string, fontSize: number, lineHeight: number, color: string = colours.ink) =>
  ({ fontFamily, fontSize, lineHeight, color }) satisfies TextStyle;

/** Whole text styles, to spread: `{ ...type.body, textAlign: 'center' }`. */
export const type = {
  display: face(fonts.bold, textSize.display, 38),
  title: face(fonts.bold, textSize.title, 30),
  heading: face(fonts.bold, textSize.heading, 24),
  /** The name of a row or a card, a price. */
  strong: face(fonts.semiBold, textSize.body, 22),
  body: face(fonts.regular, textSize.body, 22),
  label: face(fonts.semiBold, textSize.detail, 19),
  /** A description below a name. */
  detail: face(fonts.regular, textSize.detail, 19, colours.inkSoft),
  caption: face(fonts.regular, textSize.caption, 16, colours.inkSoft),
};
