/*
 * Checks whether the menu begins with promotions. Each case first puts its own promotions settings
 * into the theme of the shared store, since showsPromotions looks them up when it is called, and
 * then asks about a list at site 3.
 */
import type { Promotion } from '@/core/model/promotion';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { showsPromotions } from './shown';

const promotion = (id: number, more: Partial<Promotion>) =>
  ({ id, name: '', type: 'combo', sites: [], ...more }) as Promotion;
const here = [{ id: 3, available: true }];

// The hidden one counts as available at site 3 and the second as visible and unclaimed, so
// together they give true although neither would alone.
test.each<[string, object, Partial<Promotion>[], boolean]>([
  ['one on offer here', {}, [{ sites: here }], true],
  ['one on offer elsewhere', {}, [{ sites: [{ id: 4, available: true }] }], false],
  ['one already claimed', {}, [{ sites: here, claimed: true }], false],
  ['a hidden one here and another elsewhere', {}, [{ sites: here, visible: false }, {}], true],
  ['none', {}, [], false],
  ['none, but a banner of the brand', { custom_banner: { show: true } }, [], true],
  ['a banner switched off', { custom_banner: { show: false } }, [], false],
  ['a menu without promotions', { show_on_menu: false, custom_banner: { show: true } }, [{ sites: here }], false],
])('promotions: %s', (_case, promotions, list, expected) => {
  store.dispatch(updateTheme({ config: { promotions } }));
  expect(
    showsPromotions(
      list.map((each, id) => promotion(id, each)),
      '3',
    ),
  ).toBe(expected);
});
