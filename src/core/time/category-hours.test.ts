import type { Category, CategoryTimeRestriction } from '@/core/model/menu';
import TimeMethods from '.';

const timezone = 'Australia/Sydney';

const category = (id: number, times?: CategoryTimeRestriction['times']): Category => ({
  id,
  name: 'Breakfast',
  sites: [],
  time_restrictions: times && [{ site_id: 7, rule: 'hide', message: 'Until 11am', times }],
});

const morning = { start: '07:00', end: '11:00' };
const evening = { start: '17:00', end: '24:00' };

const rulesFor = (categories: Category[], at: string, siteId = '7') => {
  TimeMethods.processCategoryRestrictions(categories, siteId);
  return TimeMethods.generateCategoryRestrictionRules({ categories, serverTime: Date.parse(at) / 1000, timezone });
};

// 2 March 2026 is a Monday.
test.each<[string, CategoryTimeRestriction['times'], string, boolean]>([
  ['from the first minute', { daily: [morning] }, '2026-03-02T07:00:00+11:00', true],
  ['up to the end', { daily: [morning] }, '2026-03-02T11:00:00+11:00', false],
  ['in the second window', { daily: [morning, evening] }, '2026-03-02T23:59:00+11:00', true],
  ['not between two windows', { daily: [morning, evening] }, '2026-03-02T12:00:00+11:00', false],
  ['by the weekday before every day', { daily: [morning], Monday: [evening] }, '2026-03-02T08:00:00+11:00', false],
  ['by the date before the weekday', { monday: [evening], '2 march': [morning] }, '2026-03-02T08:00:00+11:00', true],
  ['not on a day without times', { saturday: [morning], sunday: [morning] }, '2026-03-02T08:00:00+11:00', false],
  ['by the site’s day, not the device’s', { monday: [morning] }, '2026-03-01T21:00:00Z', true],
])('a category is sold %s', (_name, times, at, sold) => {
  const { restrictionRules } = rulesFor([category(3, times)], at);
  expect(restrictionRules).toEqual({
    3: { restricted: !sold, restrictionRule: 'hide', restrictedMessage: 'Until 11am' },
  });
});

test('only what has times at the site has a rule', () => {
  const menu = [category(1), category(2, { daily: [] }), category(3, { daily: [morning] })];
  const noon = '2026-03-02T12:00:00+11:00';
  expect(Object.keys(rulesFor(menu, noon).restrictionRules)).toEqual(['3']);
  expect(rulesFor(menu, noon, '8').restrictionRules).toEqual({});
});

test('a list asked for is not remembered, and one that was stored can be handed back', () => {
  const at = '2026-03-02T12:00:00+11:00';
  const remembered = rulesFor([category(1, { daily: [morning] })], at);
  const list = TimeMethods.processCategoryRestrictions([category(2, { daily: [morning] })], 7, true);
  const question = { serverTime: Date.parse(at) / 1000, timezone };
  expect(TimeMethods.generateCategoryRestrictionRules(question)).toEqual(remembered);
  expect(
    Object.keys(
      TimeMethods.generateCategoryRestrictionRules({ ...question, customCategoryRestrictions: list }).restrictionRules,
    ),
  ).toEqual(['2']);

  TimeMethods.setCategoryRestrictions([]);
  TimeMethods.setCategoryRestrictions(JSON.parse(JSON.stringify(remembered.categoryRestrictions)));
  expect(TimeMethods.generateCategoryRestrictionRules(question)).toEqual(remembered);
});

test('a category is judged at the time chosen for the order', () => {
  TimeMethods.processCategoryRestrictions([category(3, { tuesday: [morning] })], 7);
  const serverTime = '2026-03-02T12:00:00+11:00';
  const check = (id: number | string, moment: string) =>
    TimeMethods._checkIfTimeIsValidForCategory({ category: id, selectedTime: { moment }, serverTime, timezone });
  expect(check(3, '2026-03-03T08:00:00+11:00')).toBe(true);
  expect(check('3', '2026-03-03T12:00:00+11:00')).toBe(false);
  expect(check(3, '')).toBe(false);
  expect(check(4, serverTime)).toBe(true);
});
