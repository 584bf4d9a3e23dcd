import type { Animated, RefreshControlProps } from 'react-native';

export type Row = { key: string };

export type RowListProps<R extends Row> = {
  ref?: React.Ref<RowListHandle>;
  rows: readonly R[];
  /** Rows of a kind look alike: one can take the place of another. */
  kindOf: (row: R) => string;
  renderRow: (row: R) => React.ReactElement | null;
  head: React.ReactElement;
  foot: React.ReactElement;
  /** How much room the end of the list leaves. */
  endPadding: number;
  /** Follows the list's offset, as far as the header moves with it. */
  scrollY: Animated.Value;
  onScroll: (offset: number) => void;
  refreshControl?: React.ReactElement<RefreshControlProps>;
};

export type RowListHandle = {
  /** Brings a row up to a distance below the list's upper edge. */
  showRow: (row: number, distance: number) => void;
  showTop: () => void;
  /** Where a row begins, from the head of the list. */
  topOf: (row: number) => number;
};
