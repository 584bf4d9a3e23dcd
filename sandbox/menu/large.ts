/*
 * Fills the usual menu up to a fixed number of products, with no randomness, so that two calls
 * give equal menus. The usual records come first, the pizza category is rebuilt with one huge
 * dish, and what is still missing is shared out among the kinds, each of which becomes a category.
 */
import type { Category } from '@/core/model/menu';
import { createMenu } from './index';
import { type Kind, largeKinds } from './large-words';
import { category, chooseHowMany, chooseOne, chooseSome, type Dish, dish, option } from './notation';
import { pizza } from './pizza';
import { categoryRecord } from './records';
import { fitzroy, norwood } from './sites';

const productCount = 1500;
const firstId = 41;

const extras = chooseSome(298, 'Add to it', [
  option('Avocado', 3.5),
  option('Fried egg', 3),
  option('Extra greens', 2.5),
]);
const heat = chooseOne(299, 'How hot?', [option('Mild', 0, { byDefault: true }), option('Hot')]);

/**
 * Row and column only spread the special cases. Their sum reaches 10 in four places, such as row
 * 4, column 6, and their product is 20 at 4 × 5 and 5 × 4.
 */
const dishes = ({ kitchen, one, served, price, picture }: Kind): Dish[] =>
  kitchen.mains.flatMap(([main, mainText, mainPrice], row) =>
    kitchen.styles.map(([style, styleText, stylePrice], column) =>
      dish(`${style} ${main} ${one}`, `${mainText}, ${styleText}, ${served}`, price + mainPrice + stylePrice, {
        picture,
        choices: style === 'Harissa' ? [heat, extras] : column % 2 ? [extras] : [],
        soldOutAt: (row + column) % 11 === 10 ? [fitzroy] : [],
        notAt: row * column === 20 ? [norwood] : [],
      }),
    ),
  );

const toppingSets = Array.from({ length: 12 }, (_, set) => {
  const options = Array.from({ length: 40 }, (_, place) => option(`Topping ${set + 1}.${place + 1}`, (place % 5) / 2));
  return [chooseSome, chooseOne, chooseHowMany][set % 3](300 + set, `Layer ${set + 1}`, options);
});

/** As much to choose as any brand has: 12 sets of 40 options. */
const everything = dish('Pizza with everything', 'Built layer by layer', 30, {
  picture: 'capricciosa',
  choices: toppingSets,
});

/** The usual menu and enough made-up dishes for 1,500 products in 40 categories. */
export const createLargeMenu = ({ pictures }: { pictures: string }): Category[] => {
  const usual = createMenu({ pictures });
  // The extra dish goes last, so the twelve pizzas keep 2001 to 2012 and it becomes 2013.
  const morePizza = category(pizza.id, pizza.name, pizza.description, pizza, { ...pizza.dishes, everything });
  usual[usual.findIndex(({ id }) => id === pizza.id)] = categoryRecord(morePizza, pictures);
  let missing = productCount - usual.reduce((sum, { products = [] }) => sum + products.length, 0);
  const more = largeKinds.map((kind, place) => {
    // Dividing by the kinds still to come evens out the rounding: 1,400 missing would give 22
    // kinds 54 dishes and the last four 53. A kind has no more than 56, so the usual menu must
    // bring at least 44 products.
    const count = Math.ceil(missing / (largeKinds.length - place));
    missing -= count;
    const named = Object.fromEntries(
      dishes(kind)
        .slice(0, count)
        .map((each, index) => [`dish${index}`, each]),
    );
    return categoryRecord(category(firstId + place, kind.name, null, {}, named), pictures);
  });
  return [...usual, ...more];
};
