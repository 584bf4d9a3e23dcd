import { useMemo } from 'react';

import { useSelector } from 'react-redux';
import type { MenuRow } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { type BlockRow, blockRows } from '@/features/menu/category-block/block-rows';
import { useNewTheme } from '@/ui/redraw';
import { useWindowDimensions } from '@/ui/window';
import { orderAgain, showsOrderAgain } from './order-again';

export type ListRow = { key: string } & (BlockRow | { content: { kind: 'order-again' } });

export type ListRows = {
  rows: ListRow[];
  /** The position in `rows` at which each category begins; the customer's last order counts as one. */
  starts: number[];
};

const orderAgainRow: ListRow = { key: orderAgain.list_id, content: { kind: 'order-again' } };

/** The rows of the menu's list. They stay the same objects until something changes that they show. */
export function useListRows(categories: readonly MenuRow[], site: Site | undefined): ListRows {
  const menu = useSelector((state: AppState) => state.menu);
  const siteId = useSelector((state: AppState) => state.selectedStore);
  const orderType = useSelector((state: AppState) => state.customerOrderOptions.orderType?.id);
  const restrictions = useSelector((state: AppState) => state.categoryRestrictions);
  const isKiosk = useSelector(inKiosk);
  const isOrderAgainShown = useSelector(showsOrderAgain);
  const theme = useNewTheme();
  const { width } = useWindowDimensions();

  return useMemo(() => {
    const rules = 'restrictionRules' in restrictions ? restrictions.restrictionRules : undefined;
    const place = { menu, site, siteId, orderType, isKiosk };
    const rows = isOrderAgainShown ? [orderAgainRow] : [];
    const starts = isOrderAgainShown ? [0] : [];
    for (const category of categories) {
      starts.push(rows.length);
      rows.push(...blockRows(category, rules?.[category.id], place, width));
    }
    return { rows, starts };
  }, [categories, menu, site, siteId, orderType, restrictions, isKiosk, isOrderAgainShown, theme, width]);
}
