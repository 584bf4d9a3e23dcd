/*
 * Holds the choices that dishes offer, from pizza dough to a child's drink. Each has its own id,
 * limits and options, and several dishes can share the same object, so a change here shows in all
 * of them. Some options open further choices. Those are constants made as the file loads, so they
 * must stand above the option that opens them.
 */
import { type Choice, chooseHowMany, chooseOne, chooseSome, ingredients, type Option, option, swap } from './notation';
import { fitzroy, fremantle, norwood, portland, surryHills } from './sites';
import { sizeIds } from './sizes';

/**
 * Prices for the two bigger pizzas; the option's own price is left for sizes not named here.
 * Pepperoni, with 4 and `byPizza(5, 9)`, costs 5 on a large and 9 on a slab.
 */
const byPizza = (large: number, slab: number) => ({ bySize: { [sizeIds.large]: large, [sizeIds.slab]: slab } });

const dough = swap(201, 'Dough', [
  option('Classic sourdough', 0, { byDefault: true }),
  option('Wholemeal', 0, { notAt: [portland] }),
  option('Gluten free', 4, { ...byPizza(5, 12), tags: ['Gluten free'], soldOutAt: [norwood] }),
]);

/**
 * Fresh chilli has no prices by size, so it is 1 on every pizza. Five toppings at most, of the
 * nine.
 */
const toppings = chooseSome(
  202,
  'Extra toppings',
  [
    option('Fior di latte', 3.5, byPizza(4.5, 8)),
    option('Vegan mozzarella', 3.5, { ...byPizza(4.5, 8), tags: ['Vegan'] }),
    option('Pepperoni', 4, byPizza(5, 9)),
    option('Leg ham', 4, byPizza(5, 9)),
    option('Mushrooms', 3, byPizza(4, 7)),
    option('Ligurian olives', 2.5, byPizza(3.5, 6)),
    option('Roasted capsicum', 2.5, byPizza(3.5, 6)),
    option('Pineapple', 2.5, { ...byPizza(3.5, 6), notAt: [fitzroy] }),
    option('Fresh chilli', 1, { tags: ['Spicy'] }),
  ],
  { most: 5 },
);

/**
 * These are counted, so the same dip can be taken more than once within the limit of four.
 */
const dips = chooseHowMany(
  203,
  'Dips for the crust',
  [option('Garlic aioli', 2), option('Hot honey', 2.5), option('Ranch', 2)],
  {
    most: 4,
    folded: true,
  },
);

/**
 * Kept as one list, so that pizzas offer the three in the same order.
 */
export const pizzaChoices = [dough, toppings, dips];

const drinkSize = chooseOne(212, 'Size of your drink', [
  option('Regular', 0, { byDefault: true }),
  option('Large', 1.5),
]);

const drink = chooseOne(211, 'Your drink', [
  option('Cola', 0, { picture: 'cola', byDefault: true }),
  option('Sugar-free cola', 0, { picture: 'cola-zero' }),
  option('Lemonade', 0, { picture: 'lemonade' }),
  option('Iced tea', 1, { picture: 'iced-tea', soldOutAt: [fremantle] }),
]);

/**
 * With `most: 1` the two meals exclude each other, and neither is chosen from the start. Both open
 * the same drink and size: chips with a large iced tea add 8.5, 1 and 1.5, which is 11.
 */
export const meal = chooseSome(
  213,
  'Make it a meal',
  [
    option('Chips and a drink', 8.5, { picture: 'chips', opens: [drink, drinkSize] }),
    option('Sweet potato fries and a drink', 10, { picture: 'sweet-potato-fries', opens: [drink, drinkSize] }),
  ],
  { most: 1 },
);

export const burgerExtras = chooseSome(
  214,
  'Add to it',
  [
    option('Bacon', 3.5),
    option('Fried egg', 3),
    option('Second patty', 6),
    option('Avocado', 3.5),
    option('Gluten-free bun', 2),
  ],
  { most: 3, folded: true },
);

/** What is chosen from the start is part of the dish, and can be left out. */
export const salad: Choice = {
  ...chooseSome(
    218,
    'Salad',
    [option('Rocket', 0, { byDefault: true }), option('Tomato relish', 0, { byDefault: true }), option('Beetroot', 1)],
    { most: 3 },
  ),
  swap: true,
};

/**
 * The caller gives the id, because each dish has its own ingredients and amounts.
 */
export const inside = (id: number, ...options: Option[]) => ingredients(id, options);

/** So many of it are in the dish; the price is what one more costs. */
export const holds = (quantity: number, name: string, price: number, most = 3) =>
  option(name, price, { quantity, most });

/**
 * The first price is for the size that isn't named: chips, slaw and gravy cost 8 there, 13 with
 * six pieces and 18 with nine.
 */
export const chickenBox = chooseSome(
  221,
  'Make it a box',
  [
    option('With chips, slaw and gravy', 8, { bySize: { [sizeIds.sixPieces]: 13, [sizeIds.ninePieces]: 18 } }),
    option('With waffles and maple butter', 9, { bySize: { [sizeIds.sixPieces]: 15, [sizeIds.ninePieces]: 21 } }),
  ],
  { most: 1 },
);

export const sauces = chooseHowMany(
  222,
  'Sauces',
  [
    option('Tomato sauce', 0.5),
    option('Garlic aioli', 2),
    option('Hot honey', 2.5),
    option('Gravy', 3),
    option('Blue cheese', 2.5),
  ],
  { most: 6 },
);

export const milk = swap(231, 'Milk', [
  option('Full cream', 0, { byDefault: true }),
  option('Skim'),
  option('Oat', 0.8),
  option('Almond', 0.8),
  option('Lactose free', 0.8, { offAt: [norwood] }),
]);

/**
 * The choice as a whole has no limits, as -1 leaves them open, but each option has its own: four
 * sugars, two shots and one vanilla.
 */
export const coffeeExtras = chooseHowMany(
  232,
  'Extras',
  [option('Sugar', 0, { most: 4 }), option('Extra shot', 0.8, { most: 2 }), option('Vanilla', 0.8, { most: 1 })],
  { least: -1, most: -1 },
);

export const toast = swap(241, 'Toast', [
  option('Sourdough', 0, { byDefault: true }),
  option('Seeded rye'),
  option('Gluten free', 2.5, { tags: ['Gluten free'] }),
]);

export const eggs = chooseOne(242, 'How would you like your eggs?', [
  option('Poached', 0, { byDefault: true }),
  option('Scrambled'),
  option('Fried'),
]);

/**
 * One fewer than there are options, so nobody can take all five.
 */
export const breakfastSides = chooseSome(
  243,
  'On the side',
  [
    option('Smoked bacon', 6),
    option('Smashed avocado', 5.5),
    option('Grilled halloumi', 6),
    option('Roasted mushrooms', 5, { tags: ['Vegan'] }),
    option('Hash brown', 4.5, { soldOutAt: [surryHills] }),
  ],
  { most: 4 },
);

/** Both limits open: the steak comes medium rare unless someone says otherwise. */
export const doneness = chooseOne(
  244,
  'How would you like your steak?',
  [option('Rare'), option('Medium rare', 0, { byDefault: true }), option('Medium'), option('Well done')],
  { least: -1, most: -1 },
);

/**
 * At least three and at most eight. The bowls include four, so a fifth goes beyond what the base
 * price covers. Only avocado and egg set a limit of their own, two of each.
 */
export const fillings = chooseHowMany(
  251,
  'Fillings',
  [
    option('Avocado', 3, { most: 2 }),
    option('Edamame', 2),
    option('Roast pumpkin', 2),
    option('Pickled carrot', 1.5),
    option('Cucumber', 1.5),
    option('Charred corn', 2),
    option('Kimchi', 2.5, { tags: ['Spicy'] }),
    option('Soft egg', 3, { most: 2 }),
  ],
  { least: 3, most: 8 },
);

export const dressing = chooseOne(252, 'Dressing', [
  option('Sesame and soy', 0, { byDefault: true }),
  option('Green goddess'),
  option('Chilli and lime', 0, { tags: ['Spicy'] }),
]);

/**
 * Apple juice is there from the start, so a child's meal has a drink even if nobody chooses;
 * chocolate milk adds 1.
 */
export const kidsDrink = chooseOne(261, 'With a drink', [
  option('Apple juice', 0, { byDefault: true }),
  option('Milk'),
  option('Chocolate milk', 1),
]);
