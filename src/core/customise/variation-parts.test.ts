import { at, product, size } from '@/core/fixtures/dish';
import type { Company } from '@/core/model/company';
import { dishAt } from './dish';
import { variationSections, withPart } from './variation-parts';

/** A pizza in these sizes; a "!" marks one that is sold out. */
const pizza = (names: string[]) =>
  dishAt(
    product('Pizza', [], {
      variations: names.map((name) => ({
        ...size(name.replace('!', ''), 10),
        sites: at(10, { in_stock: !name.endsWith('!') }),
      })),
    }),
    1,
  );
const splitting = (section_titles: object) =>
  ({ split_variation_selection: { enabled: true, section_titles } }) as Company;

test.each<[string, string[], string[][]]>([
  [
    'Size, Base',
    ['Small - Thin', 'Small - Thick', 'Large - Thin'],
    [
      ['Small', 'Large'],
      ['Thin', 'Thick'],
    ],
  ],
  [
    'Size, Base',
    ['Classic - Thin', 'Large - Classic'],
    [
      ['Classic', 'Large'],
      ['Thin', 'Classic'],
    ],
  ],
  ['Size', ['Large - Thin', 'Small - Thick'], [['Large', 'Small']]],
])('the parts under %s of %j', (titles, names, parts) => {
  const sections = variationSections(pizza(names), splitting({ 1: titles.split(', ') }));
  expect(sections?.map((section) => section.parts)).toEqual(parts);
});

test('only the categories that have titles are chosen part by part', () => {
  expect(variationSections(pizza(['Small - Thin', 'Large - Thin']), splitting({ 2: ['Size'] }))).toBeNull();
});

test.each<[string, string[], string | undefined]>([
  ['Large', ['Small - Thin', 'Small - Thick', 'Large - Thin'], 'Large - Thin'],
  ['Large', ['Small - Thick', 'Small - Thin', 'Large - Thin'], undefined],
  ['Small', ['Large - Corn', 'Large', 'Small'], 'Small'],
  ['Corn', ['Small - Thin', 'Large - Thin', 'Medium - Corn!', 'Family - Corn'], 'Family - Corn'],
  ['Large', ['Small - Thin - Hot', 'Large - Thick - Mild', 'Large - Thick - Hot'], 'Large - Thick - Hot'],
])('a tap on %s, with the first of %j chosen, leads to %s', (part, names, expected) => {
  const dish = pizza(names);
  expect(withPart(dish, dish.variations[0], part === 'Corn' ? 1 : 0, part)?.name).toBe(expected);
});
