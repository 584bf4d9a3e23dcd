import type { StyleProp, TextStyle } from 'react-native';
import type { Id } from '@/core/model/id';
import { isShown } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';

/** Endings of a theme key, each there or not: `[isChosen && '_selected']`. */
export type Endings = (string | false | undefined)[];

/** A key, then the key with each ending that holds. */
export const withEndings = (key: string, endings: Endings) => [
  key,
  ...endings.flatMap((ending) => (ending ? key + ending : [])),
];

/** The same keys for one set, or one group of tiles, alone. */
export const forGroup = (keys: string[], group: Id | undefined) =>
  group === undefined ? [] : keys.map((key) => `${key}_${group}`);

/** A key, and on a notched phone its variant. */
export const notched = (key: string, ending: '_iphone_x' | '_iphonex') => withEndings(key, [isNotchedPhone && ending]);

/** The style, or null where it hides what wears it: that isn't built at all. */
export const ifShown = <Style extends StyleProp<TextStyle>>(style: Style) => (isShown(style) ? style : null);
