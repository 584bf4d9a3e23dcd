import { StyleSheet, View } from 'react-native';
import type { Category } from '@/core/model/menu';
import { isExactlyTrue, themed } from '@/core/theme';
import { space } from '@/ui/look';
import { TabBar } from './tab-bar';
import { visibleTabs } from './visible-tabs';

export type MainCategoryTabsProps = {
  categories: Category[];
  /** The chosen category's id. */
  selected?: Category['id'];
  /** Called with a position in `categories`. */
  onTabSelect?: (index: number) => void;
  /** Only to look at: a tap does nothing. */
  disabled?: boolean;
};

/** A tab for each main category, with its picture where the brand wants that. */
export function MainCategoryTabs({ categories, selected, onTabSelect, disabled }: MainCategoryTabsProps) {
  const hasPictures = isExactlyTrue('menu,enable_category_tab_images');
  const tabs = visibleTabs(categories).map((tab) => ({
    ...tab,
    image: hasPictures ? categories[tab.row].image : undefined,
  }));
  const chosen = tabs.findIndex(({ id }) => id === selected);
  return (
    <View style={themed('menu,header,main_category_button,main_category_list_container', styles.frame)}>
      <TabBar
        theme="menu,header,main_category_button"
        tabs={tabs}
        selected={Math.max(0, chosen)}
        onSelect={(tab) => onTabSelect?.(tabs[tab].row)}
        disabled={disabled}
      />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { paddingTop: space.medium } });
