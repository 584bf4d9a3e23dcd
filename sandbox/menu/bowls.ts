/*
 * Describes the bowls, salads and pasta as three categories, each with a number, texts, settings
 * and its dishes by key. The bowls to build share one list of choices and take their sizes from a
 * function of the base price. The salads and pasta have a single price each, with tags and lists
 * of stores added where a dish needs them.
 */
import { dressing, fillings, toast } from './choices';
import { category, dish, type Size } from './notation';
import { fitzroy, fremantle, norwood, portland, surryHills } from './sites';

/**
 * The protein takes the place of a size, priced from the chicken: `protein(19.5)` gives 19.5 for
 * chicken, 24 for salmon and 18.5 for tofu. The ids are the same in every bowl.
 */
const protein = (chicken: number): Size[] => [
  { id: 131, name: 'Grilled chicken', price: chicken, byDefault: true },
  { id: 132, name: 'Salmon', price: chicken + 4.5, soldOutAt: [fitzroy] },
  { id: 133, name: 'Crisp tofu', price: chicken - 1 },
];

/**
 * Five is one dressing and four fillings, as the category's text promises, so the two must change
 * together.
 */
const ownBowl = { choices: [dressing, fillings], included: 5 };

/**
 * The soba bowl starts from 20, which makes its salmon 24.5 and its tofu 19.
 */
export const ownBowls = category(
  23,
  'Build your own bowl',
  'Pick a base. Your dressing and four fillings are included.',
  { slug: 'build-your-own-bowl', picture: 'category-own-bowl' },
  {
    riceBowl: dish('Brown rice bowl', 'Warm, nutty and good for the afternoon', protein(19.5), ownBowl),
    noodleBowl: dish('Soba noodle bowl', 'Cold buckwheat noodles, toasted sesame', protein(20), ownBowl),
    greensBowl: dish('Leafy greens bowl', 'Cos, baby spinach and soft herbs', protein(18.5), ownBowl),
  },
);

export const salads = category(
  24,
  'Bowls and salads',
  'Plenty on the plate, nothing out of a bag.',
  { picture: 'category-salads' },
  {
    salmonPoke: dish('Salmon poke', 'Tasmanian salmon, sushi rice, avocado, edamame, pickled carrot', 25, {
      tags: ['Popular'],
    }),
    chickenCaesar: dish('Chicken caesar', 'Cos, soft egg, bacon, sourdough croutons, anchovy dressing', 23, {
      choices: [toast],
    }),
    pumpkinGrains: dish('Pumpkin and grains', 'Roast pumpkin, chickpeas, avocado, whipped tahini', 20.5, {
      tags: ['Vegan'],
    }),
    tofuNoodleSalad: dish('Tofu noodle salad', 'Rice noodles, herbs, peanuts, chilli and lime', 21, {
      tags: ['Vegan', 'Spicy'],
      notAt: [norwood],
    }),
    greekSalad: dish('Greek salad', 'Ripe tomato, cucumber, olives and a proper slab of feta', 18.5, {
      tags: ['Vegetarian'],
    }),
    falafelBowl: dish('Falafel bowl', 'Green falafel, hummus, cabbage, flatbread', 21, {
      tags: ['Vegan'],
      soldOutAt: [surryHills],
    }),
  },
);

/**
 * A bare number is the dish's one price. "Mac &amp; Cheese" is written with an HTML entity, unlike
 * the other names here.
 */
export const pasta = category(
  25,
  'Pasta and bakes',
  'Rolled here every morning.',
  { picture: 'category-pasta' },
  {
    macAndCheese: dish('Mac &amp; Cheese', 'Three cheddars, mustard, a lid of toasted crumbs', 18, {
      tags: ['Vegetarian', 'Popular'],
    }),
    spaghettiPomodoro: dish('Spaghetti pomodoro', 'Tomato, basil, olive oil, patience', 20, { tags: ['Vegan'] }),
    bolognese: dish('Rigatoni bolognese', 'Beef and pork, six hours on the back of the stove', 26),
    prawnLinguine: dish('Prawn linguine', 'Prawns, cherry tomato, chilli, parsley', 30.5, {
      tags: ['Spicy'],
      soldOutAt: [fremantle],
    }),
    pumpkinGnocchi: dish('Pumpkin gnocchi', 'Burnt butter, sage, walnuts', 25.5, {
      tags: ['Vegetarian'],
      notAt: [portland],
    }),
  },
);
