import { siteById } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import ThemeMethods, { isTruthy } from '@/core/theme';
import { homeHasShowableContent } from './home-content';
import { showsPromotions } from './promotions-rule';
import { mainCategoriesOf, menuRowsOf } from './rows';

const unreadable = { mainCategories: [], rows: [] };

/** A menu that the device keeps in a form that can't be read counts as none. */
function listsOf(state: AppState) {
  try {
    return { mainCategories: mainCategoriesOf(state), rows: menuRowsOf(state) };
  } catch {
    return unreadable;
  }
}

export const isUnreadable = (rows: unknown) => rows === unreadable.rows;

/** All that the menu screen reads of the store: it draws again only when one of these changes. */
export const shown = (state: AppState) => {
  const { selectedStore, user, promotions, kioskMode } = state;
  const site = siteById(state.sites, selectedStore);
  const isKiosk = Boolean(kioskMode.enabled);
  const followsOrders = !isKiosk && !isTruthy('use_welcome_screen');
  return {
    ...listsOf(state),
    site,
    user,
    isKiosk,
    isOpen: state.showMenu,
    followsOrders,
    order: followsOrders ? state.activeOrders[0] : undefined,
    hasPromotions: showsPromotions(promotions, selectedStore),
    /** The site has a home page of its own to show before the menu. */
    hasHome: homeHasShowableContent({
      data: site?.home_screen ?? [],
      promotions,
      user,
      hiddenGroups: state.hiddenHomescreenGroups,
    }),
    knowsTabs: state.walkthrough.includes('mainCategoryTabs'),
    theme: ThemeMethods.revision(),
  };
};

export type Shown = ReturnType<typeof shown>;
