import { type ReactElement, type Ref, useMemo } from 'react';
import { FlatList, type FlatListProps, StyleSheet } from 'react-native';
import { useNewTheme } from '@/ui/redraw';
import { Failed, Waiting } from './faces';

export type ListProps<Item> = Omit<FlatListProps<Item>, 'data' | 'ListEmptyComponent'> & {
  ref?: Ref<FlatList<Item>>;
  items: readonly Item[] | 'loading' | 'failed';
  /** What shows where there are none: an `Empty`. */
  empty: ReactElement;
  onRetry?: () => void;
  /** Where the theme keeps the spinner's colour. */
  loadingColorKey?: string;
};

/** Rows that were asked for. Its header and footer stay, whichever face it shows. */
export function List<Item>({
  items,
  empty,
  onRetry,
  loadingColorKey,
  extraData,
  contentContainerStyle,
  ...rest
}: ListProps<Item>) {
  const theme = useNewTheme();
  const drawnFor = useMemo(() => [theme, extraData], [theme, extraData]);
  const faces = { loading: <Waiting colorKey={loadingColorKey} />, failed: <Failed onRetry={onRetry} /> };
  return (
    <FlatList
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...rest}
      data={typeof items === 'string' ? [] : items}
      extraData={drawnFor}
      ListEmptyComponent={typeof items === 'string' ? faces[items] : empty}
      contentContainerStyle={[styles.content, contentContainerStyle]}
    />
  );
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
