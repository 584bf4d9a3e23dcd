import { getItemsTotal } from '@/core/cart/cart-total';
import { halfHalfPrice } from '@/core/cart/half-half-price';
import { burger, burgerDish, idOf, item, product, set, site, tapped, told, usual } from '@/core/fixtures/dish';
import type { CartLine, CartProductEntry } from '@/core/model/cart';
import { type Dish, dishAt } from './dish';
import { reopenedOptions } from './first-options';
import { keptMarks, lineOf, offerMarks, termsOf } from './line';
import { priceDish, type Terms } from './price';

const choiceOf = (dish: Dish, taps: string, size = 0) => ({
  variation: dish.variations[size],
  options: tapped(dish, taps.split(' ').filter(Boolean)),
});
const optionsOf = ([, ...options]: CartLine) => options;
const swapping = { swapping: true };

test.each<[string, string, Terms, number, number?]>([
  ['included defaults are free, others are not', '', {}, 11],
  ['a swap earns what the default costs', 'Rye', swapping, 12.2],
  ['only where the site swaps', 'Rye', {}, 13],
  ['credits never exceed the extras', '-Cheese -Cheese', swapping, 10],
  ['leaving out an included option earns nothing', 'Lettuce', swapping, 11],
  ['choices under an included default are paid', 'White>Jumbo', {}, 12.5],
  ['the first added options are included', 'White>Jumbo Ham', {}, 11.5, 2],
  ['but not in a half', 'Ham', { half: true }, 12.5, 2],
  ['a promotion sets the price of the dish', 'Ham', { promotionPrice: 0 }, 2.5],
  ['a combo asks only its surcharge', '', { surcharge: 2 }, 3],
  ['free options make it all free', 'Ham -Cheese', { optionsFree: true, swapping: true }, 0],
])('%s', (_, taps, terms, total, included_ingredients = undefined) => {
  const dish = dishAt({ ...burger, included_ingredients }, 1);
  expect(priceDish(dish, choiceOf(dish, taps), terms).total).toBeCloseTo(total);
});

test('an option may cost more on a larger size', () => {
  expect(priceDish(burgerDish, choiceOf(burgerDish, 'Egg Bacon', 1), {}).total).toBe(17);
});

test('whatever is tapped, sheet and cart agree, and a line that is opened again makes the same line', () => {
  const taps = `Rye>Jumbo White>Jumbo White Wrap Lettuce Tomato Beetroot Egg Bacon Ham Cheese -Cheese -Cheese Aioli
    -Aioli Cola>Jumbo Cola>Kids Water`.split(/\s+/);
  let seed = 7;
  const below = (limit: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % limit;
  };
  for (let round = 0; round < 1000; round += 1) {
    const dish = dishAt({ ...burger, included_ingredients: below(3) }, 1);
    const terms = { swapping: below(2) === 0, half: below(3) === 0 };
    const choice = choiceOf(dish, Array.from({ length: below(9) }, () => taps[below(taps.length)]).join(' '), below(2));
    const line = lineOf(dish, choice, terms);
    const inCart = terms.half ? halfHalfPrice([line, line], 1).price : getItemsTotal([line], 1);
    expect(inCart).toBeCloseTo(priceDish(dish, choice, terms).total);
    expect(lineOf(dish, { ...choice, options: reopenedOptions(dish, line) }, terms)).toEqual(line);
  }
});

const unlimited = dishAt(product('Dish', [set('A', 'MULTIPLE', [1, 0], [item('x', 1, usual)])]), 1);

test.each<[string, string, string, Dish?]>([
  ['a default that was taken out stays out', 'Egg Lettuce', '-Lettuce White*'],
  ['also in a set without a maximum, which asks for nothing', 'x', '', unlimited],
  ['included defaults return, and no optional set answers itself', '', 'Egg White* Lettuce*'],
  ['a swap stays a swap', 'Wrap', 'Egg Wrap -White Lettuce*'],
])('opened again, %s', (_, taps, options, dish = burgerDish) => {
  expect(told(reopenedOptions(dish, lineOf(dish, choiceOf(dish, taps), {})))).toBe(options);
});

test('a line opens without what left the menu, and without the stamps of its deal', () => {
  const [main, ...options] = lineOf(burgerDish, choiceOf(burgerDish, 'Rye>Jumbo'), {});
  const stamped: CartLine = [main, ...options.map((each) => ({ ...each, charge: false, uniqueDealID: 'deal' }))];
  const modifiers = burger.modifiers?.map((set) => ({
    ...set,
    items: set.items.filter(({ id }) => id !== idOf('Rye')),
  }));
  const reopened = reopenedOptions(dishAt({ ...burger, modifiers }, 1), stamped);
  expect(told(reopened)).toBe('Egg White* Lettuce*');
  expect(reopened.filter((each) => 'charge' in each || 'uniqueDealID' in each)).toEqual([]);
});

test.each([
  [
    { loyaltyPointsUsed: 150, promotion_price: 0 },
    { loyaltyPointsUsed: 150, charge: false },
  ],
  [{ promotion_price: '0.00' }, { promotion_price: '0.00', charge: false }],
  [{ promotion_price: 0.5, hideQuantity: true }, { promotion_price: 0.5 }],
])('the offer %j marks its line', (offer, marks) => {
  expect(offerMarks(offer)).toEqual(marks);
});

test('free options are marked, and earn no credit', () => {
  const marks = offerMarks({ charge_for_modifiers: false, promotion_price: 0 });
  const line = lineOf(burgerDish, { ...choiceOf(burgerDish, '-Cheese'), notes: '  ' }, termsOf(marks, site), marks);
  expect(line[0]).toMatchObject({ notes: null, modifiers: [], quantity: 1 });
  expect(optionsOf(line).map(({ charge, swapPrice }) => [charge, swapPrice])).toEqual([
    [false, null],
    [false, null],
  ]);
});

test.each<[string, Partial<CartProductEntry>, object]>([
  [
    'a deal',
    { promotion_id: 4, combo_element_index: 0, uniqueDealID: 'a', charge: false, upsell_id: 2 },
    { upsell_id: 2 },
  ],
  ['a punch card', { loyalty_id: 1, charge: false, charge_for_modifiers: false }, {}],
  [
    'a promotion',
    { type: 'promotional_product', promotion_id: 4, promotion_price: 0 },
    { type: 'promotional_product', promotion_id: 4, promotion_price: 0, charge: false },
  ],
])('what an edited line keeps of %s', (_, stamps, kept) => {
  expect(keptMarks({ ...burger, quantity: 1, ...stamps })).toEqual(kept);
});
