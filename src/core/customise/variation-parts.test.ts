import { product, size } from '@/core/fixtures/dish';
import type { Company } from '@/core/model/company';
import { dishAt } from './dish';
import { variationSections, withPart } from './variation-parts';

const variations = ['Small - Thin', 'Small - Thick', 'Large - Thin'].map((name) => size(name, 10));
const dish = dishAt(product('Pizza', [], { variations }), 1);
const splitting = (section_titles: object) =>
  ({ split_variation_selection: { enabled: true, section_titles } }) as Company;

test('names fall into titled sections, for the categories that have titles', () => {
  expect(variationSections(dish, splitting({ 1: ['Size', 'Base'] }))).toEqual([
    { title: 'Size', parts: ['Small', 'Large'] },
    { title: 'Base', parts: ['Thin', 'Thick'] },
  ]);
  expect(variationSections(dish, splitting({ 2: ['Size'] }))).toBeNull();
});

test('a part can be chosen only in a combination that exists', () => {
  expect(variations.map((chosen) => withPart(dish, chosen, 0, 'Large')?.name)).toEqual([
    'Large - Thin',
    undefined,
    'Large - Thin',
  ]);
});
