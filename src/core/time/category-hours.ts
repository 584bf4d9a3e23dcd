import type { CategoryRestriction, CategoryRestrictionRules } from '@/core/model/category-restrictions';
import { type Id, sameId } from '@/core/model/id';
import { type Category, timeRestrictionAt } from '@/core/model/menu';
import { calendarDate, dateKey, type Moment, weekdayKey } from './site-time';
import { contains, placeOn } from './trading-day';

/** The categories that a site sells only at certain times. */
export const restrictionsAt = (categories: readonly Category[], siteId: Id | null): CategoryRestriction[] =>
  categories.flatMap((category) => {
    const { rule, message, times } = timeRestrictionAt(category, siteId) ?? {};
    return times && Object.values(times).some((windows) => windows.length > 0)
      ? [{ category_id: String(category.id), rule: rule ?? '', message: message ?? '', times }]
      : [];
  });

/** Whether the category can be ordered; `at` is in the site's time zone. A day without any times has none. */
export function isSoldAt(at: Moment, { times }: CategoryRestriction): boolean {
  const named = new Map(Object.entries(times).map(([key, windows]) => [key.toLowerCase(), windows]));
  const windows = named.get(dateKey(at).toLowerCase()) ?? named.get(weekdayKey(at)) ?? named.get('daily') ?? [];
  return placeOn(windows, calendarDate(at), at.tz()).some((window) => contains(window, at.valueOf()));
}

export const restrictionRules = (at: Moment, restrictions: CategoryRestriction[]): CategoryRestrictionRules => ({
  restrictionRules: Object.fromEntries(
    restrictions.map((restriction) => [
      restriction.category_id,
      {
        restricted: !isSoldAt(at, restriction),
        restrictionRule: restriction.rule,
        restrictedMessage: restriction.message,
      },
    ]),
  ),
  categoryRestrictions: restrictions,
});

export const restrictionOf = (restrictions: readonly CategoryRestriction[], categoryId: Id) =>
  restrictions.find(({ category_id }) => sameId(category_id, categoryId));
