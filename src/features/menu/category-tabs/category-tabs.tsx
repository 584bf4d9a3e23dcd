import { useMemo, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import type { MenuRow } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { showsOrderAgain, withOrderAgain } from '@/features/menu/category-list/order-again';
import { space } from '@/ui/look';
import { memo, useNewTheme } from '@/ui/redraw';
import { TabBar } from './tab-bar';
import { visibleTabs } from './visible-tabs';

export type CategoryTabsProps = {
  /** The rows that the list shows, in the same order. */
  categories: MenuRow[];
  /** Called with the position of a row in the list, the "Order Again" row included. */
  onTabSelect?: (index: number) => void;
  /** Only to look at: a tap does nothing. */
  disabled?: boolean;
};

/** A tab for each row of the menu's list; the highlight follows the scrolling. */
export const CategoryTabs = memo(function CategoryTabs({ categories, onTabSelect, disabled }: CategoryTabsProps) {
  const hasOrderAgain = useSelector(showsOrderAgain);
  const current = useSelector((state: AppState) => state.selectedCategory);
  const theme = useNewTheme();
  const tabs = useMemo(
    () => visibleTabs(withOrderAgain(categories, hasOrderAgain)),
    [categories, hasOrderAgain, theme],
  );

  // A category without a tab leaves the highlight where it was.
  const highlighted = useRef(0);
  const at = tabs.findIndex(({ row }) => row === current);
  if (at >= 0) highlighted.current = at;

  return (
    <TabBar
      theme="menu,header,category_button"
      tabs={tabs}
      selected={highlighted.current}
      onSelect={(tab) => onTabSelect?.(tabs[tab].row)}
      disabled={disabled}
      style={styles.bar}
    />
  );
});

const styles = StyleSheet.create({ bar: { flexGrow: 0, paddingVertical: space.medium } });
