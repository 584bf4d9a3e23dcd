import { at, burger, burgerDish, idOf, item, product, set, tapped, told, usual } from '@/core/fixtures/dish';
import { dishAt, setsUnder } from './dish';
import { firstOptions } from './first-options';
import { needsChoice, withdraw, without } from './options';

const last = (options: ReturnType<typeof tapped>, name: string) =>
  options.findLast((entry) => entry.name === name) as (typeof options)[number];

const soldOut = { ...usual, sites: at(0, { in_stock: false }) };

test.each([
  ['a required choice without a default', set('A', 'SINGLE', [1, 1], [item('x'), item('y')]), 'x'],
  ['open limits', set('A', 'SINGLE', [-1, -1], [item('x'), item('y', 0, usual)]), 'y'],
  ['an optional choice', set('A', 'SINGLE', [0, 1], [item('x', 0, usual)]), ''],
  ['a swap set without a default', set('A', 'SINGLE', [1, 1], [item('x')], { swap_modifiers: true }), 'x'],
  ['a default of another site', set('A', 'SINGLE', [1, 1], [item('x', 0, { ...usual, sites: [] }), item('y')]), 'y'],
  ['a default that is sold out', set('A', 'SINGLE', [1, 1], [item('x'), item('y', 0, soldOut)]), ''],
  ['defaults, one of them sold out', set('A', 'MULTIPLE', [0, 2], [item('x', 0, usual), item('y', 0, soldOut)]), 'x'],
  ['a counted set', set('A', 'quantity', [1, 3], [item('x', 0, usual)]), ''],
])('a sheet opens on %s', (_, one, chosen) => {
  expect(told(firstOptions(dishAt(product('Dish', [one]), 1)))).toBe(chosen);
});

test.each([
  ['', 'White* Lettuce* Egg'],
  ['Wrap', 'Lettuce* Egg Wrap -White'],
  ['Rye>Jumbo Wrap', 'Lettuce* Egg -White Wrap'],
  ['Wrap White', 'Lettuce* Egg White*'],
  ['Lettuce', 'White* Egg -Lettuce'],
  ['Lettuce Lettuce', 'White* Egg Lettuce*'],
  ['Lettuce Tomato Beetroot', 'White* Egg -Lettuce Tomato Beetroot'],
  ['Ham Bacon', 'White* Lettuce* Egg Ham'],
  ['Egg Ham Bacon', 'White* Lettuce* Ham Bacon'],
  ['-Cheese -Cheese -Cheese', 'White* Lettuce* Egg -Cheese -Cheese'],
  ['-Cheese Cheese Cheese Cheese', 'White* Lettuce* Egg Cheese'],
  ['-Aioli Aioli Aioli -Aioli', 'White* Lettuce* Egg Aioli'],
  ['Cola>Jumbo Cola>Kids Water', 'White* Lettuce* Egg Cola Jumbo Cola Kids'],
])('the taps "%s" leave %s', (taps, left) => {
  expect(told(tapped(burgerDish, taps.split(' ').filter(Boolean)))).toBe(left);
});

test('each pick answers its own sets, and is deleted with its own choices', () => {
  const options = tapped(burgerDish, ['Cola>Jumbo', 'Cola'], []);
  const [first, , second] = options;
  expect([first, second].map((each) => setsUnder(burgerDish, each).some(needsChoice(options)))).toEqual([false, true]);
  expect(told(without(options, second))).toBe('Cola Jumbo');
  expect(told(without(options, first))).toBe('Cola');
});

test('a pick of a past order, which has no name, is deleted alone', () => {
  const options = tapped(burgerDish, ['Ham', 'Cola>Jumbo', 'Water'], []).map(({ parent_index, ...entry }) => entry);
  expect(told(without(options, last(options, 'Water')))).toBe('Ham Cola Jumbo');
  expect(told(without(options, last(options, 'Cola')))).toBe('Ham Water');
});

test('a swap that is withdrawn gives the default its place back', () => {
  const options = tapped(burgerDish, ['Rye>Jumbo']);
  expect(told(withdraw(burgerDish, options, burgerDish.sets[0], last(options, 'Rye')))).toBe('Lettuce* Egg White*');
});

test('a default that is sold out doesn’t return: the customer chooses', () => {
  const [bun, ...others] = burger.modifiers ?? [];
  const items = bun.items.map((each) => (each.name === 'White' ? { ...each, ...soldOut } : each));
  const dish = dishAt({ ...burger, modifiers: [{ ...bun, items }, ...others] }, 1);
  const options = tapped(dish, ['Rye']);
  const left = withdraw(dish, options, dish.sets[0], last(options, 'Rye'));
  expect([told(left), needsChoice(left)(dish.sets[0])]).toEqual(['Lettuce* Egg', true]);
});

test('nested sets offer only what the site has', () => {
  const cup = set('Cup', 'SINGLE', [1, 1], [item('Kids'), item('Jumbo', 0, { sites: at(0, { available: false }) })]);
  const modifiers = burger.modifiers?.map((each) => (each.id === idOf('Cup') ? { ...cup, parent_items: [1] } : each));
  const dish = dishAt({ ...burger, modifiers }, 1);
  const [cola] = tapped(dish, ['Cola'], []);
  expect(setsUnder(dish, cola).flatMap(({ items }) => items.map(({ name }) => name))).toEqual(['Kids']);
});
