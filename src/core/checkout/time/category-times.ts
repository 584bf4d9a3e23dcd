import type { CartLine } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import type { AppState } from '@/core/state/app-state';
import TimeMethods from '@/core/time';
import type { OrderTime } from '@/core/time/order-time';
import type { TimeContext } from '@/core/time/time-context';

export type Restrictions = AppState['categoryRestrictions'];

const categoryOf = ([main]: CartLine) => ('category_id' in main ? (main.category_id ?? undefined) : undefined);

/** The rule of a line whose category is sold only at certain times, whether or not it is sold now. */
export function restrictionOfLine(line: CartLine, restrictions: Restrictions) {
  const category = categoryOf(line);
  return category === undefined || Array.isArray(restrictions) ? undefined : restrictions.restrictionRules?.[category];
}

/** The last of the cart's categories that isn't sold at the order's time: it keeps the order from being placed. */
export function invalidCategory(
  cart: readonly CartLine[],
  restrictions: Restrictions,
  time: Pick<OrderTime, 'at'>,
  { site, now }: Pick<TimeContext, 'site' | 'now'>,
): Id | undefined {
  if (Array.isArray(restrictions)) return undefined;
  const ruled = new Set(cart.filter((line) => restrictionOfLine(line, restrictions)).map(categoryOf));
  return [...ruled].findLast(
    (category) =>
      category !== undefined &&
      !TimeMethods._checkIfTimeIsValidForCategory({
        category,
        selectedTime: { moment: time.at ?? now },
        timezone: site.timezone,
        customCategoryRestrictions: restrictions.categoryRestrictions,
      }),
  );
}
