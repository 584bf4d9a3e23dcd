import type React from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { ThemeKeyPath } from '@/core/model/theme';

type Layer = 'screen' | 'overlay' | 'content' | 'strip' | 'handle' | 'panel';

/** What a host holds of an open sheet. */
export type SheetHandle = {
  /** Closes the sheet, then calls `afterwards`, or `onClosed` without it. Once: later calls do nothing. */
  close(afterwards?: () => void): void;
  /** Whether a close has begun. */
  readonly closing: boolean;
};

export type SheetProps = {
  ref?: React.Ref<SheetHandle>;
  children?: React.ReactNode;
  /** Called once, when the sheet has gone; the host then removes it. */
  onClosed?: () => void;
  /** Called in place of `onClosed` when it was dragged shut. */
  onDraggedShut?: () => void;
  /** False: only `close` closes it, not a tap outside, the handle, a drag, Escape or the back button. */
  cancelable?: boolean;
  /** A step runs: it takes no touch, and only `close` closes it. */
  busy?: boolean;
  /** As `cancelable` unless given. */
  draggable?: boolean;
  /** Whether a tap on the handle closes it. As `cancelable` unless given. */
  handleCloses?: boolean;
  /** Milliseconds before it opens. */
  delay?: number;
  /** Share of the window's height: 0.85 unless given. */
  maxHeight?: number;
  /** As high as `maxHeight` lets it be, however short its content is. */
  tall?: boolean;
  /** A card in the middle of the window rather than a panel at its foot: it has no handle and can't be dragged. */
  centered?: boolean;
  /** The round cross at the top left. It closes the sheet, or does what is given. */
  closeButton?: boolean | (() => void);
  /** False: the keyboard may cover it. */
  avoidKeyboard?: boolean;
  /** What a screen reader says where there is no `Sheet.Title`. */
  label?: string;
  /** The host's own looks, beneath the theme's. */
  styles?: Partial<Record<Layer, StyleProp<ViewStyle>>>;
  /** Theme styles in place of the usual ones. */
  themes?: Partial<Record<Layer, ThemeKeyPath[]>>;
};
