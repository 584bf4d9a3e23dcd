/*
 * Runs deals against small carts, from matching single dishes up to the total that the customer
 * pays. The matching cases call `fill` directly and look at which line, and which entry of it,
 * each combo element got. Others send whole carts through `withDeal` and compare the lines and the
 * total as one string. The rest cover when a promotion is used up, and that the price quoted for a
 * combo agrees with the cart's total.
 */
import { getItemsTotal } from '@/core/cart/cart-total';
import {
  applied,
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
  option,
  pizza,
  promotion,
  tea,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { ComboElement, Promotion } from '@/core/model/promotion';
import { withDeal } from './apply-deal';
import { fill } from './deal-match';
import { comboPrice } from './deal-surcharges';
import { isUsedUp } from './eligibility-rules';

/**
 * Entry 0 of this line is the pizza and entry 1 the bacon, which is what the expected numbers
 * below refer to.
 */
const largePizza = line(pizza, { selectedVariation: large }, option(bacon));

// The last column is the entry that met the element: 0 for the dish, 1 for an option, undefined
// where the line doesn't fit.
test.each<[string, Partial<ComboElement>, CartLine, number | undefined]>([
  ['a category, as text', { category_id: [String(mains)] }, largePizza, 0],
  ['another product', { product_id: [burger.id] }, largePizza, undefined],
  ['every variation that is asked for', { includes: [7, 8] }, line(pizza, { selectedVariation: '8,7' }), 0],
  ['not just one', { includes: [7, 9] }, line(pizza, { selectedVariation: '8,7' }), undefined],
  ['an excluded variation', { category_id: [mains], excludes: [large] }, largePizza, undefined],
  ['an option', { modifiers: [bacon.id] }, largePizza, 1],
  ['an option by its set', { category_id: [5] }, largePizza, 1],
  ['both halves', { category_id: [mains] }, halves, 0],
  ['one half only', { product_id: [pizza.id] }, halves, undefined],
  ['a promotional price, though it be 0', {}, line(pizza, { promotion_price: 0 }), undefined],
])('an element and %s', (_, element, item, entry) => {
  expect(fill({ ...meal, combo_elements: [{ name: '', ...element }] }, [item])[0]?.entry).toBe(entry);
});

/**
 * Dollar discounts are given as negative prices, percentages as positive ones.
 */
const off = (type: string, price: number, more: Partial<Promotion> = {}) =>
  promotion('off', type, price, { application_level: 'product', ...more });
const drinksOff = off('percentage_discount', 20, { categories: [drinks] });
const table = [line(burger), line(coffee), line(tea)];

// The burger costs 16, the coffee 5 and the tea 4. So 20% off the coffee leaves 24 of 25, and off
// the tea as well 23.2. Twenty dollars off the burger take only its 16, which leaves 9. Two combos
// at 18 make 36. A null means that the deal found nothing to cover.
test.each<[string, Promotion, CartLine[], string | null]>([
  ['a combo that lacks an item', meal, [line(burger)], null],
  [
    'a second combo takes what the first left',
    meal,
    applied([...table, line(pizza)], meal),
    'Burger:meal Coffee:meal Tea:meal Pizza:meal meal meal 36',
  ],
  ['a discount', drinksOff, table, 'Burger Coffee:off off Tea 24'],
  ['on every line', { ...drinksOff, single_use_per_order: false }, table, 'Burger Coffee:off off Tea:off off 23.2'],
  ['never more than the line', off('dollar_discount', -20), table, 'Burger:off off Coffee Tea 9'],
  [
    'with its options, up to the limit',
    off('percentage_discount', 50, { amount_limit: 11 }),
    [largePizza],
    'Pizza:off off 12',
  ],
  ['not on halves', off('dollar_discount', -2, { categories: [mains] }), [halves], null],
])('applying %s', (_, deal, cart, result) => {
  const lines = withDeal(cart, deal, 1);
  // A null passes through as it is, so a refused deal is compared with null and not with a text.
  expect(lines && `${inWords(lines)} ${getItemsTotal(lines, 1)}`).toBe(result);
});

test('a pick for a later element isn’t taken by an earlier one', () => {
  const element = { name: '', category_id: [mains] };
  const second = { ...meal, combo_elements: [element, { ...element, charge: false }] };
  const cart = [line(pizza), line(burger)];
  expect(fill(second, cart, { 1: cart[0] }).map((place) => place?.line)).toEqual([1, 0]);
});

// The first eleven elements accept anything, the twelfth only the pizza. Taking lines in cart
// order would spend the pizza on the first element and leave the last one empty. Without a pizza,
// the other eleven are still filled.
test('a box of twelve leaves its last element the only dish that fits it', () => {
  const combo_elements = [...Array(11).fill({ name: '' }), { name: '', product_id: [pizza.id] }];
  const places = (...cart: CartLine[]) => fill({ ...meal, combo_elements }, cart).map((place) => place?.line);
  // The same line object eleven times over: places must tell lines apart by their position in the
  // cart.
  const burgers = Array(11).fill(line(burger));
  expect(places(line(pizza), ...burgers)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 0]);
  expect(places(...burgers)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, undefined]);
});

const gift = promotion('gift', 'promotional_product', 0, { single_use_per_order: true });
const given = [line(tea, { promotion_id: 'gift' })];
const ten = promotion('ten', 'percentage_discount', 10);

// Two claims made before and one in this cart reach the limit of 3; with an empty cart one is
// left. The tea's own id must not be mistaken for that of a promotion.
test.each<[string, Promotion, CartLine[], boolean]>([
  ['a second percentage', { ...ten, id: 'other' }, applied([], ten), true],
  ['a product that is had once', gift, given, true],
  ['a promotion with the id of a product', { ...gift, id: tea.id }, [line(tea)], false],
  ['the last claim', { ...meal, id: 'gift', limit_claims: true, claim_limit: 3, claim_count: 2 }, given, true],
  ['a claim that is left', { ...meal, limit_claims: true, claim_limit: 3, claim_count: 2 }, [], false],
])('used up: %s', (_, deal, cart, expected) => {
  expect(isUsedUp(deal, { orderItems: cart, user: { id: 1 } })).toBe(expected);
});

test('a combo asks for its price, and what its dishes so far cost on top', () => {
  // The pizza adds its 2.50, given as text, to the 18. The coffee's surcharge is for element 0,
  // which the pizza fills, so it adds nothing: 20.5.
  const surcharges = [
    { product_id: 1, price: '2.50', targets: [pizza.id], combo_element_index: 0 },
    { product_id: 2, price: 1, targets: [coffee.id], combo_element_index: 0 },
  ];
  const priceOf = (...cart: CartLine[]) => comboPrice({ ...meal, surcharges }, cart, 1);
  expect([priceOf(), priceOf(line(pizza), line(coffee)), priceOf(halves)]).toEqual([18, 20.5, 22.25]);

  // What is quoted while the customer chooses must equal the total once the combo is in the cart.
  const order = [largePizza, line(coffee)];
  expect(comboPrice(meal, order, 1)).toBe(getItemsTotal(applied(order, meal), 1, 'checkout'));
});
