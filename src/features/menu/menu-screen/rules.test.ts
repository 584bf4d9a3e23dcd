import type { Customer } from '@/core/model/customer';
import type { Promotion } from '@/core/model/promotion';
import type { HomeElement } from '@/core/model/site';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { homeHasShowableContent } from './home-content';
import { showsPromotions } from './shown';

const promotion = (id: number, more: Partial<Promotion>) =>
  ({ id, name: '', type: 'combo', sites: [], ...more }) as Promotion;
const here = [{ id: 3, available: true }];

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

const sam: Customer = { id: 7 };
const promotions = [promotion(1, { claimed: true }), promotion(2, { claimed: false }), promotion(3, {})];

test.each<[string[] | undefined, Customer | false, boolean]>([
  [undefined, false, true],
  [[], false, true],
  [['logged_out'], sam, false],
  [['logged_in', 'mobile_unverified'], sam, true],
  [['mobile_unverified'], false, true],
  [['mobile_verified'], false, false],
  [['mobile_verified'], { ...sam, verified_number: '04' }, true],
  [['deal_claimed:1'], sam, true],
  [['deal_claimed:3'], sam, false],
  [['deal_not_claimed:2'], sam, true],
  [['deal_not_claimed:3'], sam, false],
  [['deal_not_claimed:9'], sam, true],
  [['deal_claimed:9'], sam, false],
  [['birthday'], sam, false],
])('a home page with the conditions %j', (conditions, user, expected) => {
  const data = [{ type: 'View', group_id: 'a', conditions }] as HomeElement[];
  expect(homeHasShowableContent({ data, promotions, user, hiddenGroups: [] })).toBe(expected);
  expect(homeHasShowableContent({ data, promotions, user, hiddenGroups: ['a'] })).toBe(false);
});
