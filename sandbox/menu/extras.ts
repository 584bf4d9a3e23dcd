/*
 * Describes the sides, the children's meals, the feasts and the catering. Sides and children's
 * meals mostly reuse shared choices, while the feasts build their own from small helpers: pizzas
 * that open a choice of dough, an exact number of cans, and one side. Catering has no choices at
 * all, and its settings limit the whole category rather than single dishes.
 */
import { kidsDrink, sauces } from './choices';
import { category, chooseHowMany, chooseOne, dish, option } from './notation';
import { fitzroy, fremantle, norwood, portland, surryHills } from './sites';
import { twoSizes } from './sizes';

export const sides = category(
  26,
  'Sides',
  null,
  { picture: 'category-sides' },
  {
    chips: dish('Chips', 'Sebago potatoes, chicken salt', twoSizes(8.5, 12), {
      tags: ['Vegan', 'Popular'],
      choices: [sauces],
    }),
    sweetPotatoFries: dish('Sweet potato fries', 'Smoked paprika, lime aioli', twoSizes(10, 14), {
      tags: ['Vegetarian'],
    }),
    onionRings: dish('Onion rings', 'Beer batter, so crisp you can hear it', 10.5, { notAt: [norwood] }),
    garlicBread: dish('Garlic bread', 'Straight from the pizza oven', 9.5, { tags: ['Vegetarian'] }),
    charredCorn: dish('Charred corn', 'Chilli butter, lime, a snowfall of parmesan', 10, {
      tags: ['Vegetarian'],
      soldOutAt: [fitzroy, portland],
    }),
    broccolini: dish('Broccolini', 'Lemon, garlic, toasted almonds', 12.5, { tags: ['Vegan'] }),
    slaw: dish('Slaw', 'Cabbage, apple, buttermilk', 7.5, { picture: '' }),
  },
);

/**
 * Each dish lists the drink, which is what the category's text promises, so a new one needs it
 * too.
 */
export const kids = category(
  27,
  'For kids',
  'Twelve and under. Every meal comes with a drink.',
  { picture: 'category-kids' },
  {
    kidsPizza: dish('Little margherita', 'Cut into small triangles', 13.5, {
      tags: ['Vegetarian'],
      choices: [kidsDrink],
    }),
    kidsBurger: dish('Little cheeseburger', 'Beef, cheese, tomato sauce, nothing green', 14, { choices: [kidsDrink] }),
    nuggets: dish('Chicken nuggets', 'Six, with chips', 13.5, { choices: [kidsDrink], notAt: [portland] }),
    kidsSpaghetti: dish('Spaghetti with butter', 'And cheese, if allowed', 11.5, { picture: '', choices: [kidsDrink] }),
  },
);

/**
 * Apart from the dough of single pizzas, which is priced by size. Pizzas in a feast are always
 * large, so gluten free is a flat 5, the same as for a large one there.
 */
const dough = chooseOne(272, 'Dough', [option('Classic sourdough', 0, { byDefault: true }), option('Gluten free', 5)]);

/**
 * Each pizza opens its own choice of dough. `more` is what it adds to the feast's price, and is 0
 * unless given.
 */
const largePizza = (name: string, picture: 'margherita' | 'pepperoni' | 'capricciosa' | 'garden-pizza', more = 0) =>
  option(name, more, { picture, opens: [dough] });

/**
 * With `least` and `most` equal, the count must be met exactly, in any mix: four cans can be two
 * colas and two lemonades. The id belongs with the count, as 273 is used for four cans in two
 * feasts and 275 for two.
 */
const cans = (id: number, count: number) =>
  chooseHowMany(
    id,
    'Your drinks',
    [option('Cola'), option('Sugar-free cola'), option('Lemonade'), option('Blood orange')],
    {
      least: count,
      most: count,
    },
  );

/**
 * Garlic bread is chosen from the start, so the feast has a side even when this is left alone.
 */
const sharedSide = chooseOne(274, 'Your side', [
  option('Garlic bread', 0, { picture: 'garlic-bread', byDefault: true }),
  option('Large chips', 0, { picture: 'chips' }),
  option('Broccolini', 3, { picture: 'broccolini' }),
]);

/**
 * The two pizzas are counted, so both can be the same kind. Pizza night at 69 with one capricciosa
 * (2), one gluten free dough (5) and broccolini (3) comes to 79.
 */
export const feasts = category(
  28,
  'Feasts',
  'Dinner for everyone, decided in one tap.',
  { picture: 'category-feasts' },
  {
    pizzaNight: dish('Pizza night', 'Two large pizzas, a side and four cans', 69, {
      tags: ['Popular'],
      choices: [
        chooseHowMany(
          271,
          'Your two pizzas',
          [
            largePizza('Margherita', 'margherita'),
            largePizza('Pepperoni', 'pepperoni'),
            largePizza('Capricciosa', 'capricciosa', 2),
            largePizza('Garden', 'garden-pizza'),
          ],
          { least: 2, most: 2 },
        ),
        sharedSide,
        cans(273, 4),
      ],
    }),
    burgerDate: dish('Burgers for two', 'Two Tobbins, large chips and two cans', 49, {
      choices: [cans(275, 2)],
      soldOutAt: [norwood],
    }),
    chickenBucket: dish('Chicken bucket', 'Twelve pieces, large chips, slaw, gravy and four cans', 72, {
      choices: [cans(273, 4)],
    }),
  },
);

/**
 * `only` and `notAt` stand on the category, so they hold for all four dishes; the lists of stores
 * further down concern a single dish.
 */
export const catering = category(
  31,
  'Catering',
  'For the office, the sidelines and the big birthdays. Each feeds ten.',
  { picture: 'category-catering', only: ['catering'], notAt: [portland] },
  {
    pizzaParty: dish('Pizza party', 'Six large pizzas, cut small', 159),
    sandwichBoard: dish('Sandwich board', 'Twenty halves on fresh sourdough, five fillings', 98),
    saladTable: dish('Salad table', 'Three big salads, bread and butter', 115, {
      tags: ['Vegetarian'],
      offAt: [fremantle],
    }),
    pastryBox: dish('Pastry box', 'Croissants, scrolls and banana bread', 82, {
      tags: ['Vegetarian'],
      soldOutAt: [surryHills],
    }),
  },
);
