/*
 * Draws the menu's tabs in two forms: one that is disabled, and one that lies over the list and
 * passes on what is pressed. Where the theme enables subcategory tabs, the first form shows the
 * main categories alone and the strip shows them above the tabs of the rows. Otherwise both show
 * just the rows.
 */
import { Animated, StyleSheet } from 'react-native';
import type { Category, MenuRow } from '@/core/model/menu';
import { isTruthy, themed } from '@/core/theme';
import type { HeaderMotion } from '@/features/menu/category-list/header-motion';
import { CategoryTabs } from '@/features/menu/category-tabs/category-tabs';
import { MainCategoryTabs } from '@/features/menu/category-tabs/main-category-tabs';

type FirstTabsProps = { mainCategories: Category[]; chosen: Category | undefined; rows: MenuRow[] };

/** The uppermost tabs, only to look at. */
export const FirstTabs = ({ mainCategories, chosen, rows }: FirstTabsProps) =>
  isTruthy('menu,enable_subcategory_tabs') ? (
    <MainCategoryTabs categories={mainCategories} selected={chosen?.id} disabled />
  ) : (
    <CategoryTabs categories={rows} disabled />
  );

type TabStripProps = FirstTabsProps & {
  /**
   * Where the strip lies before motion.tabs shifts it: with a top of 100 and a shift of -40 it is
   * drawn at 60.
   */
  top: number;
  motion: HeaderMotion;
  chooseMainCategory: (index: number) => void;
  showCategory: (index: number) => void;
};

/** The tabs of the menu; they scroll away with the promotions and then stay below the header. */
export const TabStrip = ({
  mainCategories,
  chosen,
  rows,
  top,
  motion,
  chooseMainCategory,
  showCategory,
}: TabStripProps) => (
  <Animated.View
    pointerEvents="box-none"
    style={[
      themed('menu,header,category_button,list_container', styles.strip),
      { top, transform: [{ translateY: motion.tabs }] },
    ]}
  >
    {isTruthy('menu,enable_subcategory_tabs') && (
      <MainCategoryTabs categories={mainCategories} selected={chosen?.id} onTabSelect={chooseMainCategory} />
    )}
    <CategoryTabs categories={rows} onTabSelect={showCategory} />
  </Animated.View>
);

/**
 * An absolute box would shrink to its content, hence the width.
 */
const styles = StyleSheet.create({ strip: { position: 'absolute', width: '100%' } });
