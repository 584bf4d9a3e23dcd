/*
 * Draws a burger from the side by stacking layers between two halves of a bun. A table gives each
 * layer a height and art drawn around its own middle, and burger walks it from the bottom up,
 * moving a running y by each height. Since y grows downwards in SVG, going up means subtracting.
 */
import { type Art, at, box, line, oval, path, shadow } from './drawing';

/**
 * Only the lower edge follows `depth`; the upper one stays at -12, so a deeper frill hangs further
 * over the layer beneath.
 */
const frill = (color: string, depth: number) =>
  path(
    `M-168 -12 H168 C176 8 158 ${depth} 140 6 C126 ${depth + 4} 104 ${depth + 4} 92 8 C76 ${depth + 8} 50 ${depth + 4} 40 8 C22 ${depth + 8} -4 ${depth + 4} -14 8 C-32 ${depth + 8} -56 ${depth + 4} -66 8 C-82 ${depth + 6} -106 ${depth + 4} -118 6 C-136 ${depth + 4} -176 10 -168 -12 Z`,
    color,
  );

/**
 * A slab may be drawn higher than its layer counts: beef counts 46 but is 50 high, so it runs 2
 * into each neighbour and leaves no gap.
 */
const slab = (height: number, color: string, shine: string) =>
  box(316, height, color, { corner: height / 2 }) +
  box(250, height * 0.22, shine, { x: -14, y: -height * 0.22, corner: 5 });

const crisp = (color: string, shine: string) =>
  path(
    'M-162 4 C-178 -22 -146 -34 -122 -28 C-104 -44 -74 -38 -56 -30 C-34 -46 -4 -40 14 -30 C40 -46 70 -40 88 -29 C116 -42 166 -36 164 -6 C176 14 150 30 124 24 C100 36 70 32 50 25 C22 37 -10 33 -34 25 C-62 37 -92 32 -110 24 C-136 34 -166 24 -162 4 Z',
    color,
  ) + [-120, -64, -8, 52, 112].map((x, index) => oval(34, 12, shine, x, index % 2 ? 4 : -12)).join('');

/** From the side: how high each layer is, and how it looks around its middle. */
const layers = {
  lettuce: [20, frill('#6DB33F', 26)],
  rocket: [18, frill('#3F8F3F', 22)],
  tomato: [22, slab(24, '#D9332A', '#F3705C')],
  beetroot: [20, slab(22, '#7C1F4B', '#A94272')],
  onion: [14, slab(14, '#B768A0', '#E6BEDB')],
  pickles: [16, [-104, -36, 36, 104].map((x) => oval(70, 18, '#7FA032', x) + oval(54, 8, '#B5CB62', x, -2)).join('')],
  cheese: [14, path('M-166 -8 H166 L150 8 H112 L78 38 L46 8 H-24 L-64 34 L-100 8 H-156 Z', '#FFC233')],
  beef: [46, slab(50, '#6B3A22', '#8D5433')],
  steak: [40, slab(42, '#8A4630', '#C0705A')],
  chicken: [52, crisp('#D58A33', '#F0B25C')],
  hotChicken: [52, crisp('#C2481F', '#EB7F3A')],
  halloumi: [34, slab(36, '#F6DFA6', '#D9A658')],
  mushroom: [48, slab(50, '#8C6A4F', '#B49073')],
  bacon: [
    16,
    line(
      'M-158 0 C-132 -16 -110 16 -84 0 C-58 -16 -36 16 -10 0 C16 -16 38 16 64 0 C90 -16 112 16 156 0',
      '#B8382C',
      15,
    ) +
      line(
        'M-158 -2 C-132 -18 -110 14 -84 -2 C-58 -18 -36 14 -10 -2 C16 -18 38 14 64 -2 C90 -18 112 14 156 -2',
        '#F2A08C',
        4,
      ),
  ],
  egg: [
    18,
    path(
      'M-150 -8 H150 C166 10 120 24 96 10 C70 28 20 26 0 12 C-30 28 -70 24 -92 10 C-120 24 -166 8 -150 -8 Z',
      '#FFFFFF',
    ) + oval(90, 16, '#FFB52E', -10, -4),
  ],
  sauce: [
    10,
    path(
      'M-160 -6 H160 C164 4 140 10 126 4 C112 22 98 18 90 4 H-40 C-50 24 -70 22 -78 4 H-150 C-162 6 -164 0 -160 -6 Z',
      '#E8843C',
    ),
  ],
} satisfies Record<string, [height: number, art: Art]>;

/**
 * Taken from the table's keys, so a new entry there is at once a name that burger accepts.
 */
export type Layer = keyof typeof layers;

/**
 * The turn grows with the distance from the middle, so seeds lean with the dome: -40 degrees at x
 * -120, about 41 at 124.
 */
const seeds = [
  [-92, -46],
  [-48, -78],
  [4, -60],
  [54, -82],
  [98, -48],
  [-14, -98],
  [-120, -20],
  [124, -22],
  [40, -40],
  [-56, -32],
]
  .map(([x, y]) => at(x, y, oval(17, 9, '#FFEFC9'), { turn: x / 3 }))
  .join('');
const top =
  path(
    'M-172 0 C-172 -88 -108 -124 0 -124 C108 -124 172 -88 172 0 C172 12 160 16 148 16 H-148 C-160 16 -172 12 -172 0 Z',
    '#D98B3A',
  ) + path('M-150 -28 C-138 -84 -84 -108 0 -108 C62 -108 108 -94 134 -62 C90 -88 -60 -96 -150 -28 Z', '#EBAA5C');
/**
 * Its upper edge lies at -20, the same 20 that burger subtracts before the first layer. Change
 * them together.
 */
const bottom =
  path('M-168 -20 H168 V2 C168 24 150 32 128 32 H-128 C-150 32 -168 24 -168 2 Z', '#D98B3A') +
  box(300, 9, '#F3C380', { y: -16, corner: 4 });

/** A burger from the side, its layers named from the top down. */
export const burger = (filling: Layer[], { sesame = true } = {}): Art => {
  const height = filling.reduce((sum, name) => sum + layers[name][0], 0);
  // The stack is set around 0: layers of 106 put the lower bun at y 98. With no filling it starts
  // at 45 and the halves simply meet.
  let y = (height + 90) / 2;
  const stack = [at(0, y, bottom)];
  y -= 20;
  // Reversed on a copy, because reverse would turn round the caller's own array. Painting upwards
  // lets cheese and sauce run over what lies below them.
  for (const name of [...filling].reverse()) {
    const [thickness, art] = layers[name];
    stack.push(at(0, y - thickness / 2, art));
    y -= thickness;
  }
  // The upper bun's base is 16 below its middle, so moving it up by 10 lets it cover 6 of the top
  // layer.
  stack.push(at(0, y - 10, top + (sesame ? seeds : '')));
  return shadow(430, 70, 0, (height + 90) / 2 + 30) + stack.join('');
};
