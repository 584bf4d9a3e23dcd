/*
 * Draws one small piece of each ingredient as a string of SVG around the point 0,0, built once
 * when the module loads. Nothing here decides where a piece lies or how often it appears: pizzas,
 * bowls, pasta and slides look the string up by key, then place, turn and scale it. Sizes
 * therefore matter relative to each other. Salami is 42 across and an egg 54, so a topping drawn
 * much larger would crowd its neighbours wherever it is used. Within a piece, the darker edge
 * usually comes first and the lighter inside is laid over it.
 */
import { type Art, at, box, circle, emoji, line, oval, path } from './drawing';

/**
 * A closed leaf 48 high, the same on both sides of x 0, so that turning it about the origin keeps
 * it in place.
 */
export const leafShape = 'M0 -24 C15 -14 15 10 0 24 C-15 10 -15 -14 0 -24 Z';
/**
 * The vein runs from -15 to 17, short of the tips at -24 and 24, so its stroke stays inside the
 * leaf.
 */
const leaf = (fill: string, vein: string) => path(leafShape, fill) + line('M0 -15 L0 17', vein, 2.5);

/**
 * One thick open stroke, 34 from end to end, that arches upwards. The two kinds of capsicum differ
 * only in the colour they pass.
 */
const curl = (color: string) => line('M-17 8 C-12 -14 12 -14 17 8', color, 7);
/**
 * Three wavy strokes in a single path, each begun by its own `M`, so they share one colour and
 * width. Carrot and cabbage use the same strokes.
 */
const shreds = (color: string) =>
  line('M-16 -6 C-6 -12 4 -2 16 -8 M-16 3 C-5 -2 5 8 16 1 M-13 11 C-3 7 5 15 14 9', color, 5);

/** Seen from above, each about as wide as a slice of salami. */
export const toppings = {
  basil: leaf('#3F9142', '#76B95F'),
  rocket:
    path(
      'M0 -26 C9 -20 4 -14 11 -10 C5 -6 12 2 6 6 C10 12 4 18 0 26 C-4 18 -10 12 -6 6 C-12 2 -5 -6 -11 -10 C-4 -14 -9 -20 0 -26 Z',
      '#4E9A3A',
    ) + line('M0 -16 L0 22', '#9CCB74', 2.5),
  spinach: leaf('#2F7D4A', '#7DB98A'),
  salami:
    circle(21, '#B3261E') +
    circle(18, '#CF3B2C') +
    circle(3, '#EE8D74', -7, -6) +
    circle(2.5, '#EE8D74', 7, -3) +
    circle(3, '#EE8D74', -1, 8),
  mozzarella: oval(48, 42, '#FFF6DC') + oval(30, 22, '#FFFFFF', -4, -5),
  tomato:
    circle(19, '#E5392B') +
    circle(14, '#F36B4F') +
    circle(3, '#FCE3A1', -5, -4) +
    circle(3, '#FCE3A1', 5, -4) +
    circle(3, '#FCE3A1', 0, 6),
  olive: circle(11, '#3A2733') + circle(5, '#C9452F'),
  mushroom:
    path('M-22 2 C-22 -24 22 -24 22 2 C22 8 9 7 8 4 L7 19 C6 24 -6 24 -7 19 L-8 4 C-9 7 -22 8 -22 2 Z', '#B98A63') +
    path('M-17 0 C-16 -17 16 -17 17 0 L5 0 L4 18 L-4 18 L-5 0 Z', '#F3E2CB'),
  ham:
    path('M-22 -8 C-12 -20 6 -14 18 -16 C26 -6 20 10 12 16 C0 20 -16 18 -22 10 Z', '#F09A93') +
    line('M-13 0 C-4 -8 6 2 14 -5', '#FBD0C8', 4),
  prosciutto:
    line('M-28 -8 C-18 -22 -8 8 2 -6 C12 -20 18 6 28 -6', '#D9685F', 17) +
    line('M-27 -3 C-17 -16 -8 13 3 -1 C12 -14 18 11 27 0', '#F8C9BC', 5),
  pineapple:
    path('M-17 -12 L15 -17 L20 10 C8 18 -6 18 -18 12 Z', '#FFC93C') + line('M-9 -6 L-8 9 M3 -8 L5 10', '#F0A51E', 3),
  onion: line('M-18 10 C-16 -14 16 -14 18 10', '#A63A6B', 4.5) + line('M-11 11 C-9 -4 9 -4 11 11', '#D686A9', 4),
  capsicum: curl('#E8412F'),
  greenCapsicum: curl('#5FA83B'),
  chilli: line('M-12 6 C-4 10 6 6 12 -6', '#D11F26', 6.5) + line('M12 -7 L15 -12', '#4E9A3A', 4),
  potato: oval(46, 36, '#E8B85A') + oval(38, 28, '#F8DE96'),
  rosemary: line(
    'M0 -20 L0 20 M0 -12 L-8 -18 M0 -12 L8 -18 M0 -2 L-9 -8 M0 -2 L9 -8 M0 8 L-8 2 M0 8 L8 2',
    '#4B7F46',
    3.6,
  ),
  prawn:
    line('M-14 10 C-22 -14 12 -22 16 2', '#F47B50', 14) +
    line('M-12 4 C-14 -10 8 -14 12 -2', '#FFC2A1', 4) +
    path('M16 2 L27 8 L16 14 Z', '#E4572E'),
  blueCheese:
    oval(42, 34, '#FBF0CF') + circle(4, '#8BA7B5', -8, -3) + circle(5, '#8BA7B5', 7, 4) + circle(3, '#8BA7B5', 4, -9),
  feta: box(22, 19, '#FFFFFF', { corner: 3 }) + box(22, 6, '#E9E4DA', { y: 7, corner: 3 }),
  pumpkin: box(27, 25, '#F08A24', { corner: 6 }) + box(18, 8, '#FBB45A', { y: -5, corner: 4 }),
  chicken:
    path('M-26 -9 C-12 -20 12 -18 26 -7 C26 8 10 17 -2 15 C-16 15 -28 8 -26 -9 Z', '#D98E45') +
    line('M-14 -9 L-9 9 M-1 -12 L4 10 M12 -10 L15 6', '#A85F24', 4),
  salmon: box(34, 28, '#F98A5C', { corner: 6 }) + line('M-11 -9 C-5 -2 -5 2 -11 9 M1 -9 C7 -2 7 2 1 9', '#FFD0B5', 3.5),
  tofu: box(28, 26, '#E9BC73', { corner: 5 }) + box(21, 18, '#FFF3D6', { corner: 4 }),
  edamame: oval(15, 21, '#8CC152') + oval(6, 10, '#B9DF85', -2, -3),
  cucumber: circle(17, '#3F8F3F') + circle(14, '#CFEBA9') + circle(7, '#E6F6CF'),
  carrot: shreds('#F58220'),
  cabbage: shreds('#8E4A8B'),
  corn: [-10, 0, 10].map((x) => oval(9, 11, '#FFCF3F', x, -5) + oval(9, 11, '#F7B820', x - 4, 7)).join(''),
  egg: oval(54, 48, '#FFFFFF') + circle(13, '#FFB52E') + circle(4, '#FFD98A', -4, -4),
  crouton: box(19, 19, '#C98B45', { corner: 4 }) + box(13, 13, '#EDC27F', { corner: 3 }),
  falafel: circle(19, '#8A5A2B') + circle(14, '#A8733B', -2, -3) + circle(3, '#6E9A3C', 4, 5),
  chickpea: circle(9, '#E5BE78') + circle(4, '#F4DCA8', -2, -2),
  walnut: oval(20, 16, '#9C6A3C') + line('M-6 0 L6 0', '#7B4E27', 3),
  blueberry: circle(11, '#4B5AA6') + circle(4, '#7F8CD0', -3, -3),
  raspberry: circle(11, '#D42A4D') + circle(3.5, '#F0738B', -3, -4) + circle(3, '#F0738B', 4, 2),
  seeds: [
    [-9, -4],
    [3, -9],
    [9, 3],
    [-3, 6],
    [-12, 8],
  ]
    .map(([x, y]) => oval(7, 4, '#F7EBCB', x, y))
    .join(''),
  parsley: [
    [-6, 0],
    [5, -5],
    [4, 6],
  ]
    .map(([x, y]) => circle(5, '#5BA245', x, y))
    .join(''),
  avocado: at(0, 0, emoji('avocado', 62)),
  lime: emoji('lime', 54),
  strawberry: emoji('strawberry', 44),
  banana: circle(16, '#F6DC8C') + circle(12, '#FDF0BE') + circle(2, '#C79A4B', -3, 0) + circle(2, '#C79A4B', 3, 2),
} satisfies Record<string, Art>;

/**
 * The names stay exact because the object is checked with `satisfies`. Annotated as
 * `Record<string, Art>` it would make this type plain `string`, and a misspelt topping would
 * compile and then come out as undefined. A new key above can be used in a pizza or bowl at once.
 */
export type Topping = keyof typeof toppings;
