/*
 * Describes the burgers and the fried chicken as two categories. A dish lists its choices in
 * order, mostly ones shared from the choices file, so an edit there reaches every dish that uses
 * them. What a burger is made of is written here instead, because it differs from one to the next.
 */
import { burgerExtras, chickenBox, doneness, holds, inside, meal, salad, sauces } from './choices';
import { category, dish } from './notation';
import { fitzroy, fremantle, norwood, portland } from './sites';
import { pieces } from './sizes';

/**
 * Each `inside` has an id of its own, 215 to 217, while the extras and the meal are the same
 * objects throughout. In the Tobbin, `holds(2, 'Cheddar', 1.5, 4)` means two slices to begin with
 * and four at most; both extra slices add 3, so 18.5 becomes 21.5. Jalapeños start at 0: they are
 * offered, but not in the burger until someone adds them.
 */
export const burgers = category(
  21,
  'Burgers',
  'Grass-fed beef, soft potato buns, napkins you will need.',
  { picture: 'category-burgers' },
  {
    cheeseburger: dish('The Tobbin', 'Beef, double cheddar, pickles and our own burger sauce', 18.5, {
      tags: ['Popular'],
      choices: [
        inside(
          215,
          holds(1, 'Beef patty', 6),
          holds(2, 'Cheddar', 1.5, 4),
          holds(1, 'Pickles', 0.5),
          holds(1, 'Burger sauce', 0.5),
          holds(0, 'Jalapeños', 1),
        ),
        burgerExtras,
        meal,
      ],
    }),
    doubleSmash: dish('Double smash', 'Two thin patties with lacy edges, American cheese, grilled onion', 22.5, {
      choices: [
        inside(216, holds(2, 'Smashed patty', 5, 4), holds(2, 'American cheese', 1.5, 4), holds(1, 'Grilled onion', 1)),
        burgerExtras,
        meal,
      ],
    }),
    chickenBurger: dish('Fried chicken burger', 'Buttermilk thigh, iceberg, pickles, smoked mayo', 20.5, {
      choices: [
        inside(217, holds(1, 'Iceberg', 0.5), holds(1, 'Pickles', 0.5), holds(1, 'Smoked mayo', 0.5)),
        burgerExtras,
        meal,
      ],
    }),
    hotChickenBurger: dish('Hot chicken burger', 'The same thigh, dipped in chilli oil, with cooling slaw', 21.5, {
      tags: ['Spicy'],
      choices: [burgerExtras, meal],
      soldOutAt: [fitzroy],
    }),
    halloumiBurger: dish('Halloumi and tomato', 'Grilled halloumi, rocket, tomato relish, lemon aioli', 19.5, {
      tags: ['Vegetarian'],
      choices: [salad, burgerExtras, meal],
    }),
    mushroomBurger: dish('Miso mushroom burger', 'A whole field mushroom, miso glaze, sesame slaw', 20, {
      tags: ['Vegan', 'New'],
      choices: [burgerExtras, meal],
    }),
    steakSandwich: dish('Steak sandwich', 'Scotch fillet, beetroot, onion jam and mustard on Turkish bread', 26.5, {
      choices: [doneness, burgerExtras, meal],
      notAt: [portland],
    }),
  },
);

/**
 * The chicken box has prices for six and nine pieces, so it goes only with the fried chicken,
 * whose prices come from `pieces`. The waffles and the cauliflower have one price and no box.
 */
export const chicken = category(
  22,
  'Fried chicken',
  'Brined overnight, fried twice, never in a hurry.',
  { picture: 'category-chicken' },
  {
    friedChicken: dish('Buttermilk fried chicken', 'Thighs and drumsticks, eleven spices, lemon', pieces(14, 25, 35), {
      tags: ['Popular'],
      choices: [chickenBox, sauces],
    }),
    wings: dish('Wings', 'Sticky, crisp, gone before the drinks arrive', pieces(9.5, 17, 24), {
      choices: [sauces],
      soldOutAt: [norwood],
    }),
    chickenAndWaffles: dish('Chicken and waffles', 'Hot thigh, cold butter, maple syrup', 24, {
      tags: ['New'],
      offAt: [fremantle],
    }),
    cauliflower: dish('Fried cauliflower', 'The chicken’s spices without the chicken, ranch', 15.5, {
      tags: ['Vegetarian'],
      choices: [sauces],
    }),
  },
);
