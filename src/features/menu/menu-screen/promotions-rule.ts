import type { Id } from '@/core/model/id';
import { isAvailableAt } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { configured, isNotFalse } from '@/core/theme';

/** Whether the menu begins with the promotions. The two tests may be passed by two different promotions. */
export function showsPromotions(promotions: readonly Promotion[], siteId: Id | null): boolean {
  if (!isNotFalse('promotions,show_on_menu')) return false;
  if (configured<{ show?: boolean }>('promotions,custom_banner', {}).show) return true;
  return (
    promotions.some(({ visible, claimed }) => visible !== false && claimed !== true) &&
    promotions.some((promotion) => isAvailableAt(promotion, siteId))
  );
}
