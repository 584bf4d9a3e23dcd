/*
 * Places one dish near the middle of a 680 square with two loose toppings around it, on no ground,
 * so whatever lies behind shows through.
 */
import { burger } from './burger';
import { type Art, at } from './drawing';
import { cup } from './drinks';
import { cutOut } from './frames';
import { pizza } from './plates';
import { toppings } from './toppings';

/** Food for a carousel: it leaves room for a title above it and a line below. */
const slide = (art: Art, around: Art) => cutOut(680, 680, at(340, 336, art) + around);

/**
 * The first argument is measured from the dish's own middle, the second from the square's top left
 * corner, so the two kinds of position can't be swapped.
 */
export const slides = {
  'slide-pizza': slide(
    at(0, 0, pizza(['salami', 'basil']), { scale: 1.08 }),
    at(92, 190, toppings.basil, { scale: 1.9, turn: 40 }) + at(602, 480, toppings.tomato, { scale: 1.8 }),
  ),
  'slide-burger': slide(
    at(0, 0, burger(['cheese', 'beef', 'cheese', 'beef']), { scale: 1.04 }),
    at(96, 470, toppings.tomato, { scale: 1.8 }) + at(598, 200, toppings.basil, { scale: 1.8, turn: 200 }),
  ),
  'slide-coffee': slide(
    at(0, 0, cup('#BE8453', 'rosetta'), { scale: 1.08 }),
    at(100, 180, toppings.basil, { scale: 1.6, turn: 30 }) + at(600, 492, toppings.basil, { scale: 1.6, turn: 250 }),
  ),
};
