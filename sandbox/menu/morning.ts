/*
 * Describes the two categories that are sold by the clock, as notes that `index.ts` turns into
 * records. A dish's place in its category gives its id and its key gives the picture's name, so
 * the order and the keys are data too. New dishes belong at the end, and a key must not recur in
 * another category, because `index.ts` spreads all ids into one object.
 */
import { breakfastSides, eggs, milk, toast } from './choices';
import { category, dish } from './notation';
import { fitzroy, fremantle, norwood, portland, surryHills } from './sites';

/**
 * Every listed way of ordering leaves out delivery. `as const` keeps the literal types but makes
 * the list readonly, so each dish spreads it into an array of its own.
 */
const notDelivered = ['pickup', 'dineIn', 'catering'] as const;

/**
 * Category 11 numbers its dishes from 1101, the smashed avocado, to 1108, the almond croissant.
 * `createMenu` later adds a copy of the flat white, which keeps its number from the drinks.
 */
export const breakfast = category(
  11,
  'Breakfast',
  'Eggs from the Southern Highlands, bread from our own oven.',
  {
    picture: 'category-breakfast',
    hours: { rule: 'hide', message: 'Served until 11 am', times: { daily: [{ start: '06:00', end: '11:00' }] } },
  },
  {
    smashedAvocado: dish('Smashed avocado', 'Lemon, dukkah and heirloom tomato on toasted sourdough', 19.5, {
      tags: ['Vegan', 'Popular'],
      choices: [toast, breakfastSides],
    }),
    eggsOnToast: dish('Eggs on toast', 'Two free-range eggs, cultured butter, chives', 15, {
      tags: ['Vegetarian'],
      choices: [eggs, toast, breakfastSides],
      only: [...notDelivered],
    }),
    baconAndEggRoll: dish(
      'Bacon and egg roll',
      'Smoked bacon, fried egg, cheddar and barbecue sauce on a milk bun',
      14,
      {
        tags: ['Popular'],
      },
    ),
    ricottaHotcakes: dish('Ricotta hotcakes', 'Blueberries, honeycomb butter and a good pour of maple', 22, {
      tags: ['Vegetarian'],
      only: [...notDelivered],
      soldOutAt: [norwood],
    }),
    shakshuka: dish('Shakshuka', 'Eggs baked in spiced tomato and capsicum, feta, warm flatbread', 21.5, {
      tags: ['Vegetarian', 'Spicy'],
      notAt: [portland],
    }),
    granola: dish('Macadamia granola', 'Coconut yoghurt, banana and whatever berries are best today', 16, {
      tags: ['Vegan'],
    }),
    breakfastBurrito: dish(
      'Breakfast burrito',
      'Scrambled egg, black beans, hash brown, chipotle and jack cheese',
      17.5,
      {
        tags: ['New'],
        notAt: [fremantle],
      },
    ),
    almondCroissant: dish('Almond croissant', 'Twice baked, heavy with frangipane', 8.5, { soldOutAt: [fitzroy] }),
  },
);

/**
 * The five weekdays share this one array. `categoryRecord` clones the hours for each site, so
 * changing a record leaves these notes as they are.
 */
const lunchHours = [{ start: '11:30', end: '14:30' }];

/**
 * The weekend has empty lists, so no time of those days falls within the hours. Unlike breakfast,
 * the rule is `show`.
 */
export const lunch = category(
  10,
  'Lunch special',
  'Quick, generous, back at your desk by half past.',
  {
    picture: 'category-lunch',
    hours: {
      rule: 'show',
      message: 'Monday to Friday, 11.30 am to 2.30 pm',
      times: {
        monday: lunchHours,
        tuesday: lunchHours,
        wednesday: lunchHours,
        thursday: lunchHours,
        friday: lunchHours,
        saturday: [],
        sunday: [],
      },
    },
  },
  {
    sliceAndSalad: dish('Two slices and a salad', 'Today’s pizza with rocket, pear and parmesan', 16.5, {
      tags: ['Popular'],
    }),
    soupAndToastie: dish('Tomato soup and a toastie', 'Slow-roasted tomato, three cheeses, crunchy crust', 15.5, {
      tags: ['Vegetarian'],
    }),
    porkRoll: dish('Roast pork roll', 'Crackling, pâté, pickled carrot, coriander and chilli', 14.5, {
      tags: ['Spicy'],
      notAt: [norwood],
    }),
    coffeeAndCake: dish('Coffee and a slice', 'Any regular coffee with lemon tart or banana bread', 11.5, {
      choices: [milk],
      offAt: [surryHills],
    }),
  },
);
