/*
 * Draws dishes seen from above as SVG strings around the point 0,0, stacking layers from the
 * shadow up to the food, so that later pieces cover earlier ones. The functions for whole dishes
 * take ready art or topping names and repeat them with `scatter` and `ring`. Constants such as
 * `strands` and `fried` are single pieces, which callers hand back in as the shape for `pasta` or
 * the piece for `basket`. Where toppings are scattered the index wraps round their list: two on a
 * pizza alternate over 16 places, while a lone one gets 13.
 */
import { type Art, at, box, circle, dollop, line, oval, path, ring, scatter, shadow } from './drawing';
import { brand } from './palette';
import { type Topping, toppings } from './toppings';

const crust = { edge: '#CF8740', dough: '#EBB168', light: '#F5C988', char: '#9C5A26' };
const sauces = { tomato: '#D13B26', white: '#F3D99C' };

type PizzaStyle = { sauce?: keyof typeof sauces; cheese?: boolean };

/** A whole pizza from above; each topping lies on it several times. */
export const pizza = (on: Topping[], { sauce = 'tomato', cheese = true }: PizzaStyle = {}): Art =>
  [
    shadow(480, 470, 0, 18),
    dollop(201, crust.edge, 0.012, 1),
    dollop(195, crust.dough, 0.014, 1),
    dollop(184, crust.light, 0.014, 2),
    ring(
      189,
      [15, 9, 18, 8, 12, 16, 9, 13, 7].map((width, index) =>
        at(0, 0, oval(width * 1.5, width, crust.char), { turn: index * 40 }),
      ),
      -70,
    ),
    dollop(171, sauces[sauce], 0.014, 3),
    cheese ? dollop(158, '#F9CB62', 0.03, 4) + melted : '',
    line('M-160 0 L160 0 M-80 -139 L80 139 M80 -139 L-80 139', 'rgba(130,50,20,0.18)', 3.5),
    scatter(on.length === 1 ? 13 : on.length * 8, 138, (index) => toppings[on[index % on.length]], { scale: 1.45 }),
  ].join('');

/**
 * Built once at load and shared by the pizzas with cheese. `pizza` stands above it and reads it
 * only when called, so a call to `pizza` placed above this line would throw.
 */
const melted =
  scatter(9, 130, () => dollop(30, '#FDE29A', 0.1), { start: 1 }) +
  scatter(7, 120, () => oval(22, 13, '#E8A63F'), { start: 2.3 });

const beds = {
  rice: ['#FFFDF6', '#EBE1CC'],
  brownRice: ['#DDBE90', '#C29E6B'],
  greens: ['#86BC4B', '#5D9A38'],
  noodles: ['#F3D68F', '#DDB662'],
  yoghurt: ['#FFFEFA', '#F4EDE2'],
  tomato: ['#D9482D', '#C03A22'],
};

type Bed = keyof typeof beds;

/**
 * Lays the texture in the darker colour over a disc in the lighter one. The disc's radius of 161
 * leaves the bowl's inner circle of 172 showing as a rim.
 */
const bed = (kind: Bed) => {
  const [light, dark] = beds[kind];
  // The record needs an entry for each key of `beds`, so a new bed without a texture fails to
  // compile. The six textures are built on each call, though one is used.
  const texture: Record<Bed, Art> = {
    rice: scatter(70, 150, () => oval(16, 7, dark)),
    brownRice: scatter(70, 150, () => oval(16, 7, dark)),
    greens: scatter(34, 138, () => toppings.rocket, { scale: 1.3 }),
    noodles: scatter(40, 122, () => line('M-34 -8 C-16 -26 10 18 34 -2', dark, 5)),
    yoghurt: line('M-90 -30 C-60 -100 70 -100 90 -20 C100 50 -30 80 -50 10 C-55 -30 20 -40 30 0', dark, 16),
    tomato: scatter(22, 130, () => dollop(20, dark, 0.1)),
  };
  return circle(161, light) + texture[kind];
};

const whole: Topping[] = ['avocado', 'egg', 'lime'];

/**
 * Toppings in `whole` are drawn once and large, the others as eight small pieces. `bowl` passes
 * this function straight to `map`, so a second parameter here would receive the index.
 */
const heap = (name: Topping) =>
  whole.includes(name)
    ? at(0, 0, toppings[name], { scale: 1.75 })
    : scatter(8, 48, () => toppings[name], { start: 0.8, scale: 1.3 });

/** A bowl from above: a bed, and on it the toppings in heaps around the middle. */
export const bowl = (on: Bed, heaps: Topping[], color = '#FFFFFF'): Art =>
  [
    shadow(470, 460, 0, 20),
    circle(196, color),
    circle(182, '#EADFD0'),
    circle(172, '#D9CBB8'),
    bed(on),
    ring(98, heaps.map(heap)),
  ].join('');

const rim = (color = '#FFFFFF') =>
  shadow(470, 460, 0, 20) + circle(196, color) + circle(170, '#EFE5D6') + circle(164, '#FBF6EC');

/** Pasta on a wide plate, the sauce in the middle. */
export const pasta = (shape: Art, sauce: string, on: Topping[]): Art =>
  [
    rim(),
    dollop(148, '#EFC569', 0.04),
    scatter(64, 132, () => shape),
    dollop(88, sauce, 0.06, 2),
    scatter(11, 92, (index) => toppings[on[index % on.length]], { scale: 1.3 }),
  ].join('');

export const strands =
  line('M-34 -8 C-16 -26 10 18 34 -2', '#FBE3A0', 7) + line('M-30 6 C-12 -12 14 30 32 10', '#DDA93F', 3);
export const tubes =
  box(46, 19, '#FBDD92', { corner: 5 }) + box(46, 5, '#DDA93F', { y: 5, corner: 2 }) + oval(8, 14, '#C58F30', 20, 0);
export const elbows =
  line('M-13 8 C-13 -14 13 -14 13 8', '#FFD24D', 13) + line('M-10 6 C-9 -9 9 -9 10 6', '#FFE895', 4);
export const dumplings = oval(42, 32, '#F3A44C') + oval(30, 16, '#FBC57E', -3, -5);

/**
 * An empty `spread` leaves the bread bare. The parentheses around the last part matter: `+` binds
 * tighter than `&&`, so without them the result would be the spread alone, with no bread under it.
 */
const slice = (spread: string) =>
  path(
    'M-74 -66 C-104 -76 -104 -112 -60 -112 H60 C104 -112 104 -76 74 -66 V76 C74 92 62 100 48 100 H-48 C-62 100 -74 92 -74 76 Z',
    '#B87333',
  ) +
  path(
    'M-64 -68 C-88 -78 -86 -100 -56 -100 H56 C86 -100 88 -78 64 -68 V74 C64 84 56 90 46 90 H-46 C-56 90 -64 84 -64 74 Z',
    '#F6D9A4',
  ) +
  (spread &&
    dollop(60, spread, 0.04, 1) + at(0, -46, dollop(50, spread, 0.05, 2)) + at(0, 36, dollop(56, spread, 0.05, 3)));

/** Two slices of toast on a plate. */
export const toast = (spread: string, on: Art): Art =>
  rim() +
  at(-76, -8, slice(spread) + on, { turn: -12, scale: 1.22 }) +
  at(84, 18, slice(spread) + on, { turn: 13, scale: 1.22 });

/** Something fried, in a paper-lined basket. */
export const basket = (piece: Art, count: number, beside: Art = ''): Art =>
  [
    shadow(470, 460, 0, 20),
    dollop(198, brand.red, 0.004),
    dollop(182, '#FFF9EE', 0.05, 2),
    dollop(164, '#F3E7D2', 0.04, 4),
    scatter(count, 122, () => piece),
    beside,
  ].join('');

export const fried =
  dollop(44, '#C97F2C', 0.09, 2) +
  dollop(36, '#E5A446', 0.1, 4) +
  oval(26, 12, '#F6C878', -8, -12) +
  oval(12, 8, '#B56B20', 12, 10);
/**
 * The arc ends 0.1 short of its start because SVG draws nothing for an arc whose two ends are the
 * same point. The narrower stroke on top leaves 5.5 of the darker one on either side.
 */
export const onionRing =
  line('M0 -36 A36 36 0 1 1 -0.1 -36', '#C97F2C', 25) + line('M0 -36 A36 36 0 1 1 -0.1 -36', '#EBB055', 14);
export const wing = at(
  0,
  0,
  path('M-52 6 C-58 -28 -16 -38 6 -22 C30 -34 58 -20 56 2 C54 24 24 28 8 16 C-12 36 -48 34 -52 6 Z', '#A8431B') +
    oval(44, 14, '#DB7A35', -18, -10),
);

/** A tart or a cake from above. */
export const tart = (filling: string, on: Art): Art =>
  shadow(460, 450, 0, 20) +
  circle(196, '#FFFFFF') +
  circle(188, '#F7EFE2') +
  ring(
    140,
    Array.from({ length: 22 }, () => circle(22, '#C98B45')),
  ) +
  circle(146, '#DFA75E') +
  circle(128, filling) +
  on;
