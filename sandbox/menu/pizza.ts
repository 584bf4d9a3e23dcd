/*
 * Describes the pizzas, and the settings for joining two of them on one base. Each dish gets its
 * sizes from a single price through `pizzaSizes`, and the toppings and other choices are the same
 * objects for all. The half-and-half settings refer back to this category's id and leave out the
 * slab by its size id, so they follow when either number changes. They take a finished picture
 * address, whereas `createMenu` takes the address that pictures lie under.
 */
import type { HalfHalfSettings } from '@/core/model/site';
import { pizzaChoices } from './choices';
import { category, dish } from './notation';
import { fitzroy, fremantle, norwood, orderTypes, portland, surryHills } from './sites';
import { pizzaSizes, sizeIds } from './sizes';

/**
 * Spread first in a dish, so that what follows wins. `tags` are replaced and not merged, which is
 * why the margherita names "Vegetarian" again beside "Popular".
 */
const vegetarian = { tags: ['Vegetarian'], choices: pizzaChoices };
/**
 * Brings the choices and no tags, so the marinara and the garden pizza use it too and add "Vegan"
 * themselves.
 */
const withMeat = { choices: pizzaChoices };

/**
 * Ids run from 2001, the margherita, to 2012, the garden pizza; a dish put in between would
 * renumber those after it. `potato` and `garden` name their pictures, as their keys would lead to
 * `potato.png` and `garden.png`.
 */
export const pizza = category(
  20,
  'Wood-fired pizza',
  'Two days of rising, ninety seconds over ironbark.',
  { picture: 'category-pizza' },
  {
    margherita: dish('Margherita', 'San Marzano tomato, fior di latte, basil', pizzaSizes(21.5), {
      ...vegetarian,
      tags: ['Vegetarian', 'Popular'],
    }),
    marinara: dish('Marinara', 'Tomato, garlic, wild oregano, no cheese and none missed', pizzaSizes(18), {
      ...withMeat,
      tags: ['Vegan'],
    }),
    pepperoni: dish('Pepperoni', 'Crisp-edged pepperoni, mozzarella, a little chilli', pizzaSizes(25), {
      ...withMeat,
      tags: ['Popular'],
    }),
    hotHoney: dish('Hot honey salami', 'Calabrian salami, stracciatella, chilli honey', pizzaSizes(27.5), {
      ...withMeat,
      tags: ['Spicy', 'New'],
    }),
    prosciutto: dish('Prosciutto and rocket', 'San Daniele prosciutto, rocket, shaved parmesan', pizzaSizes(28), {
      ...withMeat,
      soldOutAt: [fremantle],
    }),
    capricciosa: dish('Capricciosa', 'Leg ham, mushrooms, artichoke and Ligurian olives', pizzaSizes(26.5), withMeat),
    truffleMushroom: dish(
      'Truffled mushroom',
      'Roasted mushrooms, taleggio, thyme, truffle',
      pizzaSizes(27),
      vegetarian,
    ),
    potato: dish('Potato and rosemary', 'Thin Dutch creams, confit garlic, sea salt', pizzaSizes(23.5), {
      ...vegetarian,
      picture: 'potato-pizza',
      notAt: [portland],
    }),
    garlicPrawn: dish('Garlic prawn', 'Spencer Gulf prawns, garlic butter, chilli, lemon', pizzaSizes(29.5), {
      ...withMeat,
      tags: ['Spicy'],
      soldOutAt: [surryHills],
    }),
    tropical: dish('Ham and pineapple', 'Leg ham, charred pineapple, no apologies', pizzaSizes(24.5), {
      ...withMeat,
      notAt: [fitzroy],
    }),
    fourCheese: dish('Four cheeses', 'Mozzarella, gorgonzola, taleggio, parmesan, a thread of honey', pizzaSizes(26), {
      ...vegetarian,
      offAt: [norwood],
    }),
    garden: dish('Garden', 'Capsicum, red onion, olives and spinach on tomato, with vegan mozzarella', pizzaSizes(25), {
      ...withMeat,
      picture: 'garden-pizza',
      tags: ['Vegan'],
    }),
  },
);

/** Two pizzas in one. Slabs are cut from one dough, so they can't be shared out. */
export const createHalfHalf = (picture: string): HalfHalfSettings => ({
  enabled: true,
  category_id: pizza.id,
  subcategories: [],
  exclude_variations: [String(sizeIds.slab)],
  name: 'Half & half',
  description: 'Can’t decide? Have two pizzas on one base.',
  image: picture,
  surcharge: { id: 901, name: 'Half & half', price: 1.5 },
  order_types: {
    [orderTypes.pickup]: true,
    [orderTypes.delivery]: true,
    [orderTypes.dineIn]: true,
    [orderTypes.catering]: false,
  },
});
