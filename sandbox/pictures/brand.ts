/*
 * Draws the pictures that carry the name and its colours: logos, whole-screen backgrounds, map
 * pins, level seals and reward discs. Small helpers each draw one kind of picture, and the table
 * at the end calls them with colours and emoji, all once at load. Art is drawn around 0, 0 and
 * moved to the middle of its canvas, while the wordmark starts at its left edge and has to be
 * centred by hand.
 */
import { type Art, at, circle, dollop, emoji, path, ring, shadow } from './drawing';
import { cutOut, onGround, words } from './frames';
import { brand } from './palette';
import { pizza } from './plates';
import { leafShape, toppings } from './toppings';

/** The name, a basil leaf for its apostrophe. */
export const wordmark = (color: string): Art =>
  words('Tobbin', 150, color, { x: 0, y: 112, spacing: -5 }) +
  at(470, 22, toppings.basil, { scale: 1.05, turn: 24 }) +
  words('s', 150, color, { x: 484, y: 112 });

/**
 * Eighteen circles of radius 27 stand about 50 apart on a ring of 142, so they overlap into a
 * scalloped edge that reaches 169 of the 180 available. The disc of 148 fills the gaps inside them
 * and must come before the smaller ground, or it would cover it.
 */
const seal = (ground: string, edge: string, art: Art) =>
  cutOut(
    360,
    360,
    at(
      180,
      180,
      shadow(350, 350, 0, 8) +
        ring(
          142,
          Array.from({ length: 18 }, () => circle(27, edge)),
        ) +
        circle(148, edge) +
        circle(128, ground) +
        art,
    ),
  );

/**
 * The disc's radius of 116 leaves a margin of 4 on each side of the 240 canvas.
 */
const round = (color: string, name: string) => cutOut(240, 240, at(120, 120, circle(116, color) + emoji(name, 140)));

/**
 * Each disc covers the middle of the one before, leaving rims 8, 24 and 6 wide, so the circles
 * must stay in order of size.
 */
const coin =
  circle(116, '#D99A1C') +
  circle(108, '#F7C72F') +
  circle(84, '#E9B022') +
  circle(78, '#FBD75B') +
  words('T', 120, '#A66A0B', { y: 43, anchor: 'middle' });

/**
 * The darker side repeats the last teeth of the bag's upper edge, starting at x 70 on the slope
 * between two of them. A change to the zigzag has to be made in both paths.
 */
const paperBag =
  shadow(330, 56, 0, 172) +
  path(
    'M-130 -110 L-104 -130 L-78 -110 L-52 -130 L-26 -110 L0 -130 L26 -110 L52 -130 L78 -110 L104 -130 L130 -110 V172 H-130 Z',
    '#DDB27A',
  ) +
  path('M70 -116 L78 -110 L104 -130 L130 -110 V172 H70 Z', '#C99A60') +
  circle(56, brand.cream, -26, 40) +
  words('T', 84, brand.red, { x: -26, y: 70, anchor: 'middle' });

/** Falling leaves, barely there, for what stands behind a whole screen. */
const leaves = (color: string) =>
  Array.from({ length: 40 }, (_, index) => {
    // Remainders scatter the leaves without chance, so the picture is the same each time. Leaf 5
    // gets x = 865 % 585 + 2 * 9 = 298 and y = 128 + 295 % 90 = 153.
    const x = ((index * 173) % 585) + (index % 3) * 9;
    // Four leaves share each band of 128, so forty fill ten bands, and the lowest starts no
    // further down than 1241 of the 1266.
    const y = Math.floor(index / 4) * 128 + ((index * 59) % 90);
    return at(x, y, path(leafShape, color), { turn: (index * 47) % 360, scale: 0.8 + (index % 4) * 0.35 });
  }).join('');

/**
 * The head is an arc of radius 58 around roughly 0, 0 and the tip lies at 0, 100. Moved by 84, 64,
 * the tip ends at 84, 164, the bottom middle of the canvas, which is the point to set on the map.
 */
const pin = (ground: string, letter: string) =>
  cutOut(
    168,
    168,
    at(
      84,
      64,
      path('M0 100 L-44 38 A58 58 0 1 1 44 38 Z', ground) + words('T', 76, letter, { y: 28, anchor: 'middle' }),
    ),
  );

/**
 * The wordmark is centred by taking it as 590 wide: on the closed screen it starts at 540 - 295 =
 * 245, and in the masthead, at 0.6 of its size, 177 left of the middle. A wider name would need
 * these offsets changed.
 */
export const brandPictures = {
  logo: cutOut(590, 150, at(10, 16, wordmark(brand.red))),
  'logo-light': cutOut(590, 150, at(10, 16, wordmark(brand.cream))),
  'app-icon': onGround(
    512,
    512,
    brand.red,
    words('T', 400, brand.cream, { x: 236, y: 398, anchor: 'middle' }) +
      at(386, 138, toppings.basil, { scale: 3, turn: 28 }),
  ),
  coin: cutOut(240, 240, at(120, 120, coin)),
  'empty-cart': cutOut(
    480,
    400,
    at(240, 200, dollop(190, '#F3E6D0', 0.03, 1) + paperBag + at(170, 110, toppings.basil, { turn: 50, scale: 1.6 })),
  ),
  'menu-background': onGround(585, 1266, brand.cream, leaves('#F1E6D4')),
  /** The name between falling leaves. On a tablet, red goes on at its sides. */
  masthead: cutOut(
    1170,
    360,
    [
      [60, 250, 47],
      [215, 70, 160],
      [330, 290, 250],
      [505, 40, 80],
      [640, 310, 200],
      [860, 60, 300],
      [925, 250, 120],
      [1090, 130, 20],
    ]
      .map(([x, y, turn]) => at(x, y, path(leafShape, '#981020'), { turn, scale: 2.6 }))
      .join('') + at(585 - 177, 135, wordmark(brand.cream), { scale: 0.6 }),
  ),
  'welcome-background': onGround(585, 1266, brand.red, leaves('#981020')),
  /** A kiosk's whole screen. A tablet on its side shows the middle third. */
  'store-closed': onGround(
    1080,
    1920,
    brand.ink,
    at(245, 660, wordmark(brand.cream)) +
      at(540, 920, emoji('crescent-moon', 150)) +
      words('We’re closed', 96, brand.lime, { x: 540, y: 1120, anchor: 'middle' }) +
      words('See you again soon', 48, brand.cream, { x: 540, y: 1200, anchor: 'middle' }),
  ),
  /** Four by five, to lie on the welcome background. */
  hero: cutOut(
    600,
    750,
    [
      at(300, 367, pizza(['basil', 'mozzarella']), { scale: 1.33 }),
      at(77, 658, toppings.basil, { scale: 2.2, turn: 60 }),
      at(530, 80, toppings.basil, { scale: 2, turn: 200 }),
      at(508, 672, toppings.tomato, { scale: 2.2 }),
      at(80, 92, toppings.tomato, { scale: 1.8 }),
    ].join(''),
  ),

  'level-1': seal('#FBF1E0', '#B98A63', emoji('hot-beverage', 170)),
  'level-2': seal('#FFF3D1', '#E08A2E', emoji('pizza', 160)),
  'level-3': seal('#FBE0DC', brand.red, emoji('hamburger', 170)),
  'level-4': seal(brand.lime, brand.ink, emoji('crown', 165)),

  'order-complete': seal(brand.cream, brand.lime, emoji('party-popper', 160)),

  /** It points north. */
  driver: cutOut(
    168,
    168,
    at(84, 84, circle(62, brand.cream) + circle(54, brand.ink) + path('M0 -34 L26 28 L0 14 L-26 28 Z', brand.lime)),
  ),
  'map-pin': pin(brand.red, brand.cream),
  'map-pin-chosen': pin(brand.ink, brand.lime),

  'reward-coffee': round('#F0DEC6', 'hot-beverage'),
  'reward-pizza': round('#F6D9CF', 'pizza'),
  'reward-sweet': round('#F6D5D8', 'cookie'),
  'reward-birthday': round('#F1EFB4', 'birthday-cake'),
  'reward-delivery': round('#DDE5C4', 'motor-scooter'),
  'reward-gift': round('#FBDDB9', 'wrapped-gift'),
  'reward-locked': round('#E6DED3', 'locked'),
};
