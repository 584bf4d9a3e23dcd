import { getItemsTotal } from '@/core/cart/cart-total';
import { withCart } from '@/core/fixtures/offers';
import {
  applied,
  atSite,
  bacon,
  burger,
  coffee,
  drinks,
  halves,
  inWords,
  large,
  line,
  mains,
  meal,
  menuOf,
  option,
  pizza,
  promotion,
  tea,
} from '@/core/fixtures/shop';
import { pickup } from '@/core/fixtures/time-context';
import type { Promotion } from '@/core/model/promotion';
import { affordable } from '@/core/promotions/offered-products';
import { unconverted } from '@/core/promotions/promotional-product';
import type { AppState } from '@/core/state/app-state';
import ThemeMethods from '@/core/theme';
import { nextStep, type Place, type Step } from './next-step';
import { reasonsAgainst, reasonsAgainstApplying } from './reasons-against';

const off = (more: Partial<Promotion> = {}) => promotion('off', 'dollar_discount', -5, more);
const percent = (name: string, more: Partial<Promotion> = {}) => promotion(name, 'percentage_discount', 10, more);
const gift = (more: Partial<Promotion> = {}) =>
  promotion('gift', 'promotional_product', 0, { products: [coffee.id], ...more });
const forPoints = (loyalty_price: number) => ({ sites: [{ id: 1, available: true, price: 0, loyalty_price }] });
const credit = promotion('credit', 'credit', 5);

const auto = (deal: Promotion): Promotion => ({ ...deal, automatic: true });
const from = (minimum: number) => ({ minimum, minimum_scope: 'sub_total' });
const soldOut = [{ ...atSite(60)[0], in_stock: false }];
const off10 = promotion('ten', 'dollar_discount', -10, from(20));
const largeSoldOut = {
  ...pizza,
  variations: pizza.variations?.map((size) => (size.id === large ? { ...size, sites: soldOut } : size)),
};
const percent20 = promotion('lunch', 'percentage_discount', 20);
const alone = percent('alone', { can_combine: false });
const coffeeOff = off({ application_level: 'product', products: [coffee.id] });

const lunch = [line(burger), line(coffee)];
const ordering = withCart(lunch, { customerOrderOptions: { orderType: pickup } });
const empty = withCart([]);
const guest = withCart(lunch, { user: false });
const unproven = withCart(lunch, { user: { id: 1 } });
const taken = withCart([line(coffee, { promotion_id: 'gift', promotion_price: 0 })]);
const spending = withCart([line(tea, { loyaltyPointsUsed: 4800 })]);

afterEach(() => jest.restoreAllMocks());

test.each<[string, Promotion, AppState, string]>([
  ['nothing', meal, withCart(lunch), ''],
  ['another site', off({ sites: [{ id: 2, available: true }] }), empty, 'not-here'],
  ['a guest, and a missing dish', { ...meal, single_use: true }, withCart([], { user: false }), 'sign-in requirements'],
  ['no proven number', off({ single_use: true }), unproven, 'verification'],
  ['its product in the cart', gift(), taken, 'product-taken'],
  ['points that the cart spends', gift(forPoints(201)), spending, 'points'],
  ['just enough points', gift(forPoints(200)), spending, ''],
  ['points that are not known', gift(forPoints(200)), unproven, ''],
  ['its line in the cart', off({ single_use_per_order: true }), withCart(applied(lunch, off())), 'deal-taken'],
  ['a product with its id', off({ id: burger.id, single_use_per_order: true }), withCart(lunch), ''],
  ['another deal', off({ can_combine: false }), withCart(applied(lunch, meal)), 'other-deal'],
  ['a deal that bears no other', meal, withCart(applied(lunch, off({ can_combine: false }))), 'lone-deal'],
  ['an automatic deal', alone, withCart(applied(lunch, auto(off())), { promotions: [auto(off())] }), ''],
  ['its discount on the only coffee', coffeeOff, withCart(applied(lunch, coffeeOff)), 'applied'],
  ['an order that earns it', auto(gift(from(21))), ordering, ''],
  ['one below its minimum', auto(gift(from(22))), ordering, 'minimum'],
  ['the other kind of order', auto(off({ delivery: true, pickup: false })), ordering, 'order-type'],
  ['itself, which goes with no other', alone, withCart(applied(lunch, alone)), 'deal-taken second-percentage'],
  ['the product of another promotion', alone, withCart(taken.orderItems, { promotions: [gift()] }), 'other-deal'],
  ['free delivery', off({ can_combine: false }), withCart(applied(lunch, promotion('ride', 'free_delivery', 0))), ''],
  ['a claim before', off({ single_use: true, claimed: true }), empty, 'claimed'],
  ['dishes that a deal holds', meal, withCart(applied(lunch, meal)), 'requirements'],
  [
    'only a half & half to discount',
    off({ application_level: 'product', categories: [mains] }),
    withCart([halves]),
    'requirements',
  ],
  [
    'what it must contain',
    off({ order_must_contain_item: true, order_must_contain_products: ['22'] }),
    withCart(lunch),
    'requirements',
  ],
  ['a percentage off the order', percent('b'), withCart(applied(lunch, percent('a'))), 'second-percentage'],
  [
    'a percentage off a dish',
    percent('b'),
    withCart(applied(lunch, percent('a', { application_level: 'product' }))),
    '',
  ],
])('what hinders a promotion: %s', (_, tapped, context, expected) => {
  expect(reasonsAgainst(tapped, context).join(' ')).toBe(expected);
});

test('"any size for $50" is open to all, though the smallest costs less', () => {
  const offer = gift({ sites: atSite(50) });
  expect(reasonsAgainstApplying(offer, ordering)).toEqual([]);
  expect(nextStep(offer, 'deal-sheet', ordering).to).toBe('customiseItem');
});

test.each<[string, Promotion, Promotion, AppState, string]>([
  [
    '20 % off the small one',
    gift({ products: [pizza.id], sites: atSite(15), can_combine: false }),
    percent20,
    empty,
    '',
  ],
  // The large one alone would earn it.
  ['$10 off from $20', gift({ products: [pizza.id], sites: atSite(11) }), off10, empty, ''],
  [
    '20 % off, where the only size that would gain has sold out',
    gift({ products: [pizza.id], sites: atSite(12), can_combine: false }),
    percent20,
    withCart([line(burger)], { menu: menuOf(burger, largeSoldOut) }),
    'dearer',
  ],
  ['a deal, at more than it costs', gift({ sites: atSite(50), charge_for_modifiers: true }), off10, empty, 'dearer'],
  [
    '20 % off, for points',
    gift({ sites: [{ ...atSite(50)[0], loyalty_price: 300 }], charge_for_modifiers: true, can_combine: false }),
    percent20,
    empty,
    '',
  ],
  ['a meal that makes the dish cheaper still', gift({ sites: atSite(4) }), meal, withCart([line(burger)]), 'dearer'],
])('an offer of a dish beside %s, which comes by itself', (_, offer, other, cart, expected) => {
  const context = { ...cart, customerOrderOptions: ordering.customerOrderOptions, promotions: [auto(other)] };
  expect(reasonsAgainstApplying(offer, context).join(' ')).toBe(expected);
});

const today = { ...ordering, promotions: [auto(percent20)] };
const tenOff = { ...ordering, promotions: [auto(promotion('lunch', 'dollar_discount', -10))] };

test.each<[string, Promotion, AppState, string]>([
  ['less than the percentage that it displaces', percent('b'), today, 'second-percentage'],
  ['more than that', promotion('b', 'percentage_discount', 25), today, ''],
  ['less than the amount that it displaces', off({ can_combine: false }), tenOff, 'dearer'],
  ['beside it', off(), tenOff, ''],
  ['a combo that costs more than its dishes', { ...meal, sites: atSite(21.01) }, ordering, 'dearer'],
])('a deal is refused where the order would cost more with it: %s', (_, tapped, context, expected) => {
  expect(reasonsAgainstApplying(tapped, context).join(' ')).toBe(expected);
  expect(nextStep(tapped, 'deal-sheet', context).to).toBe(expected ? 'nowhere' : 'cart');
});

test('credit is never refused for its price: it goes to the account, not into the order', () => {
  expect([empty, ordering].map((context) => reasonsAgainstApplying(credit, context))).toEqual([[], []]);
});

function told(step: Step) {
  if (step.to === 'cart') return inWords(step.cart);
  return 'products' in step ? `${step.to} ${step.products.map(({ name }) => name)}` : step.to;
}

const twice = gift({ products: [], categories: [drinks, drinks], exclude_products: [tea.id] });
const coffees = withCart([line(coffee, { loyaltyPointsUsed: 5 }), line(coffee), line(coffee)]);

test.each<[Place, string, Promotion, AppState, string]>([
  ['list', 'a guest’s product', gift(), guest, 'sign-in'],
  ['code-sheet', 'a number that is absent', gift(), unproven, 'verification'],
  ['banner', 'a guest’s product', gift(), guest, 'customiseItem Coffee'],
  ['banner', 'a guest’s product for coins', gift(forPoints(100)), guest, 'sign-in'],
  ['reward', 'a product beside a deal that bears none', gift(), withCart(applied(lunch, alone)), 'deal'],
  ['banner', 'a guest’s single use', off({ single_use: true }), guest, 'sign-in'],
  ['deal-sheet', 'a guest’s credit', credit, guest, 'sign-in'],
  ['welcome-gift', 'no proven number', gift({ single_use: true }), unproven, 'customiseItem Coffee'],
  ['reward', 'a guest, for points', gift(forPoints(100)), guest, 'sign-in'],
  ['list', 'a category', gift({ products: [], categories: [mains] }), empty, 'productItems Burger,Pizza'],
  ['list', 'a product reached twice', twice, empty, 'customiseItem Coffee'],
  ['banner', 'a product reached twice', twice, empty, 'productItems Coffee,Coffee'],
  ['list', 'nothing on offer', gift(), withCart([], { menu: menuOf({ ...coffee, sites: [] }) }), 'nowhere'],
  ['deal-sheet', 'a product that was taken', gift(), taken, 'nowhere'],
  ['list', 'lines to convert', gift(), coffees, 'Coffee Coffee:gift Coffee:gift'],
  ['list', 'once per order', gift({ single_use_per_order: true }), coffees, 'Coffee Coffee:gift Coffee'],
  ['list', 'a line that a deal holds', gift(), withCart(applied(lunch, meal)), 'customiseItem Coffee'],
  ['list', 'lines whose own price earns the promotion', auto(gift(from(17))), ordering, 'customiseItem Coffee'],
  ['banner', 'a product that isn’t earned', auto(gift(from(99))), ordering, 'deal'],
  ['list', 'a price in points', gift(forPoints(100)), coffees, 'customiseItem Coffee'],
  ['list', 'a combo', meal, empty, 'combo'],
  ['welcome-gift', 'a combo', meal, empty, 'deal'],
  ['list', 'a discount', off(), guest, 'deal'],
  ['code-sheet', 'a discount', off(), empty, 'nowhere'],
  ['deal-sheet', 'a combo', meal, guest, 'Burger:meal Coffee:meal meal'],
  ['banner', 'credit', credit, empty, 'deal'],
  ['deal-sheet', 'credit', credit, empty, 'claim'],
])('from the %s, %s', (place, _, tapped, context, expected) => {
  expect(told(nextStep(tapped, place, context))).toBe(expected);
});

test('a brand may have deals applied from the list at once, unless something hinders them', () => {
  jest.spyOn(ThemeMethods, 'getConfig').mockImplementation((path) => path === 'promotions,directly_apply_deal');
  expect(told(nextStep(off(), 'list', guest))).toBe('Burger Coffee off');
  expect(told(nextStep(off({ single_use: true }), 'list', guest))).toBe('deal');
});

test('a converted line can be given back as the customer made it', () => {
  const own = line(coffee, { notes: 'Hot' }, option(bacon));
  const step = nextStep(gift(), 'list', withCart([own]));
  expect(step.to === 'cart' && step.cart.map(unconverted)).toEqual([own]);
});

test('a converted line costs the promotion’s price, also where options are free', () => {
  const cheap = gift({ sites: atSite('2.50'), charge_for_modifiers: false });
  const step = nextStep(cheap, 'list', withCart([line(coffee, {}, option(bacon))]));
  expect(step.to === 'cart' && getItemsTotal(step.cart, 1, 'checkout')).toBe(2.5);
});

test('a product goes to the editor as the promotion’s, with its terms; a group stays a group', () => {
  expect(nextStep(gift(forPoints(300)), 'banner', spending)).toMatchObject({
    products: [{ type: 'promotional_product' }],
    terms: {
      promotion_id: 'gift',
      promotion_price: 0,
      loyaltyPointsUsed: 300,
      hideQuantity: true,
      notEnoughPoints: true,
    },
  });
  const menu = menuOf({ ...coffee, type: 'group' }, pizza);
  expect(nextStep(gift(), 'slider', withCart([], { menu }))).toMatchObject({ products: [{ type: 'group' }] });
});

test('points buy what suits the order, and after an order what they have newly unlocked', () => {
  const reward = (id: number, more: Partial<Promotion> = {}) =>
    gift({ id, visible: true, pickup: true, ...forPoints(id), ...more });
  const promotions = [0, 60, 100, 150].map((points) => reward(points));
  promotions.push(reward(101, { pickup: false }), reward(102, { visible: undefined }));
  const offered = (earned?: number) => affordable(withCart([], { promotions }), 120, earned).map(({ id }) => id);
  expect(offered()).toEqual([0, 60, 100]);
  expect(offered(50)).toEqual([100]);
});
