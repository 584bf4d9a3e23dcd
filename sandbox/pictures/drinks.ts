/*
 * Draws cups from above and glasses, cans and gelato from the side. Each function lists its parts
 * from back to front and joins them, so the order of the list decides what covers what. What
 * floats on a cup is picked by name from a table, while a glass is described by its colours and
 * extras. The surfaces and the cans are built once at load, the rest on each call.
 */
import { type Art, at, box, circle, dollop, emoji, line, oval, path, scatter, shadow } from './drawing';
import { brand } from './palette';

/**
 * Symmetrical around x 0, with its point at y 46. The milk heart stacks three of these at scales
 * 1.25, 0.72 and 0.36 in alternating colours, so each leaves a rim of the one below.
 */
const heart = (fill: string) =>
  path('M0 46 C-62 4 -50 -46 -18 -44 C-6 -43 0 -34 0 -26 C0 -34 6 -43 18 -44 C50 -46 62 4 0 46 Z', fill);
/** A fern poured in milk. */
const rosetta =
  path('M0 78 C-74 40 -74 -40 0 -84 C74 -40 74 40 0 78 Z', '#FFF6E6') +
  [-44, -14, 16, 44]
    .map((y) =>
      line(
        `M-52 ${y - 16} C-30 ${y + 10} -12 ${y + 14} 0 ${y + 12} C12 ${y + 14} 30 ${y + 10} 52 ${y - 16}`,
        '#CFA077',
        8,
      ),
    )
    .join('') +
  line('M0 -60 V70', '#CFA077', 5);

/** What floats on top of a hot drink. */
const surfaces = {
  heart:
    at(0, 4, heart('#FFF6E6'), { scale: 1.25 }) +
    at(0, 2, heart('#D9A878'), { scale: 0.72 }) +
    at(0, 0, heart('#FFF6E6'), { scale: 0.36 }),
  rosetta,
  foam: dollop(82, '#FFF8EC', 0.03) + scatter(46, 60, () => circle(4, '#7A4426')),
  crema: circle(84, '#5A2E17') + dollop(60, '#3B1B0E', 0.04),
  marshmallows: scatter(6, 62, (index) => box(36, 34, index % 2 ? '#FFE3E6' : '#FFFFFF', { corner: 10 })),
  spice: dollop(76, '#F7E2C2', 0.04) + scatter(30, 52, () => circle(3.5, '#A9622F')),
  plain: '',
} satisfies Record<string, Art>;

/** A cup on its saucer from above. */
export const cup = (drink: string, surface: keyof typeof surfaces, color = '#FFFFFF'): Art =>
  [
    shadow(470, 460, 0, 20),
    circle(196, '#FFFDF8'),
    circle(176, '#EFE4D4'),
    circle(169, '#FAF4EA'),
    shadow(380, 370, 6, 14),
    at(132, -92, box(104, 34, color, { corner: 17 }) + box(104, 9, 'rgba(33,15,14,0.10)', { y: 12, corner: 4 }), {
      turn: -35,
    }),
    circle(144, color),
    circle(130, 'rgba(33,15,14,0.16)'),
    circle(124, drink),
    at(0, 0, surfaces[surface], { scale: 1.2 }),
  ].join('');

/**
 * `layers` runs from the top down. Ice and a red straw are there unless the caller says otherwise;
 * a garnish is named by its emoji.
 */
type Glass = { layers: string[]; ice?: boolean; garnish?: string; straw?: string; top?: Art };

/** A tall glass from the side, its colours from the top down. */
export const glass = ({ layers, ice = true, garnish, straw = brand.red, top = '' }: Glass): Art => {
  // The colours share 262 units evenly, so two get 131 each, whatever their number.
  const height = 262 / layers.length;
  // Each band is one unit higher than its share, so the next one overlaps it and no seam shows:
  // with two, the first ends at 14 and the second starts at 13. At 220 they are wider than the
  // glass, whose outline trims them.
  const liquid = layers.map(
    (color, index) =>
      `<rect x="-110" y="${-118 + index * height}" width="220" height="${height + 1}" fill="${color}"/>`,
  );
  // Each row is x, y and turn. The cubes are half transparent and painted after the liquid, so its
  // colours show through.
  const cubes = [
    [-42, -84, 12],
    [34, -70, -16],
    [-8, -30, 24],
    [46, -8, 8],
  ].map(([x, y, turn]) =>
    at(
      x,
      y,
      box(56, 56, 'rgba(255,255,255,0.42)', { corner: 10 }) +
        box(38, 12, 'rgba(255,255,255,0.5)', { y: -14, corner: 6 }),
      { turn },
    ),
  );
  // Used both as the visible glass and as the outline that clips its contents, so the two cannot
  // drift apart. The liquid starts at -118, which leaves 42 units of empty glass below the rim at
  // -160.
  const shape = 'M-100 -160 H100 L78 140 C77 150 70 154 62 154 H-62 C-70 154 -77 150 -78 140 Z';
  // The straw comes before the glass and is seen through it, while the garnish comes last and sits
  // over the rim. The clipped group opens in one entry and closes in the next, so nothing may be
  // put between them that should not be clipped. The clip's id is the same in each glass, which
  // works because the shape is too.
  return [
    shadow(300, 56, 0, 158),
    straw && at(36, -130, box(16, 190, straw, { corner: 8 }), { turn: 14 }),
    `<clipPath id="glass"><path d="${shape}"/></clipPath>`,
    `<g clip-path="url(#glass)">${path(shape, 'rgba(255,255,255,0.65)')}${liquid.join('')}${ice ? cubes.join('') : ''}`,
    `${box(20, 250, 'rgba(255,255,255,0.35)', { x: -68, y: 10, corner: 10 })}</g>`,
    top,
    garnish ? at(-84, -150, emoji(garnish, 104)) : '',
  ].join('');
};

/** A can with a band of its own colour. */
const can = (color: string, dark: string, fruit: Art): Art =>
  [
    shadow(250, 50, 0, 178),
    path('M-84 -150 L-70 -180 H70 L84 -150 V146 L70 176 H-70 L-84 146 Z', '#C9CDD1'),
    box(168, 286, color, { corner: 6 }),
    path('M-84 40 C-30 0 30 92 84 44 V143 H-84 Z', dark),
    box(16, 286, 'rgba(255,255,255,0.32)', { x: -54, corner: 6 }),
    circle(50, '#F8F2E8', 0, -26),
    at(0, -26, fruit),
    oval(120, 12, '#E9ECEE', 0, -180),
  ].join('');

/**
 * The two colas share their fruit and differ only in colours.
 */
export const cans = {
  cola: can(brand.red, '#7C0D18', emoji('cherries', 70)),
  colaZero: can('#2B1A19', '#120807', emoji('cherries', 70)),
  lemonade: can('#F7C72F', '#E0A81B', emoji('lemon', 70)),
  bloodOrange: can('#E8632B', '#C74A18', emoji('tangerine', 70)),
};

/**
 * The seed shifts the waves of the edge, so the two scoops of a gelato, with 1 and 3, do not look
 * alike. Their lower parts vanish behind the paper cup, which is painted after them.
 */
const scoop = (color: string, seed: number) =>
  dollop(90, color, 0.025, seed) + at(-26, -38, oval(50, 24, 'rgba(255,255,255,0.5)'), { turn: -28 });

/** Two scoops in a paper cup, something stuck between them. */
export const gelato = ([left, right]: [string, string], on: Art): Art =>
  [
    shadow(330, 56, 0, 160),
    at(-30, -120, box(20, 120, '#D99A45', { corner: 10 }) + box(6, 110, '#F3C37C', { x: -3, corner: 3 }), {
      turn: -14,
    }),
    at(56, -44, scoop(right, 3)),
    at(-52, -34, scoop(left, 1)),
    at(24, -112, on),
    path('M-150 8 H150 L112 148 C110 156 104 160 96 160 H-96 C-104 160 -110 156 -112 148 Z', brand.red),
    path('M-140 46 H140 L130 84 H-130 Z', brand.lime),
    box(318, 26, '#FFF8EC', { y: 8, corner: 13 }),
  ].join('');
