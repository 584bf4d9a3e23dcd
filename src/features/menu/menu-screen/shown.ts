import type { Id } from '@/core/model/id';
import { isAvailableAt } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { siteById } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import ThemeMethods, { configured, isNotFalse, isTruthy } from '@/core/theme';
import { reports } from '@/platform/reports';
import { mainCategoriesOf, menuRowsOf } from './rows';

/** Whether the menu begins with the promotions. The two tests may be passed by two different promotions. */
export function showsPromotions(promotions: readonly Promotion[], siteId: Id | null): boolean {
  if (!isNotFalse('promotions,show_on_menu')) return false;
  if (configured<{ show?: boolean }>('promotions,custom_banner', {}).show) return true;
  return (
    promotions.some(({ visible, claimed }) => visible !== false && claimed !== true) &&
    promotions.some((promotion) => isAvailableAt(promotion, siteId))
  );
}

const unreadable = { mainCategories: [], rows: [] };
let reported: AppState['menu'] | undefined;

/** A menu that can't be read counts as none, and is reported once. */
function listsOf(state: AppState) {
  try {
    return { mainCategories: mainCategoriesOf(state), rows: menuRowsOf(state) };
  } catch (cause) {
    if (reported !== state.menu) reports.exception(cause);
    reported = state.menu;
    return unreadable;
  }
}

export const isUnreadable = (rows: unknown) => rows === unreadable.rows;

/** All that the menu screen reads of the store: it draws again only when one of these changes. */
export const shown = (state: AppState) => {
  const { selectedStore, user, promotions } = state;
  const site = siteById(state.sites, selectedStore);
  const isKiosk = inKiosk(state);
  return {
    ...listsOf(state),
    site,
    user,
    isKiosk,
    isOpen: state.showMenu,
    followsOrders: !isKiosk && !isTruthy('use_welcome_screen'),
    hasPromotions: showsPromotions(promotions, selectedStore),
    knowsTabs: state.walkthrough.includes('mainCategoryTabs'),
    theme: ThemeMethods.revision(),
  };
};

export type Shown = ReturnType<typeof shown>;
