/*
 * Composes the pictures of desserts, cakes and drinks, keyed by the name they are asked for. As
 * with the savoury ones, the art is joined into strings at load, and each entry is a function that
 * wraps its string in an SVG. Positions count from the middle of the dish and later parts lie in
 * front.
 */
import { at, box, circle, dollop, emoji, line, ring, scatter, shadow } from './drawing';
import { cans, cup, gelato, glass } from './drinks';
import { dish, things } from './frames';
import { brand } from './palette';
import { tart } from './plates';
import { toppings } from './toppings';

/**
 * The layers go from the bottom up, 34 to 40 apart but 44 high, so each covers the upper edge of
 * the one below and no gap shows. `String` and `Number` are there for the compiler, which sees
 * each pair as an array of strings or numbers mixed.
 */
const tiramisu =
  shadow(420, 60, 0, 128) +
  [
    ['#F8EBD2', 100],
    ['#8A5230', 66],
    ['#F8EBD2', 26],
    ['#8A5230', -14],
    ['#F8EBD2', -52],
  ]
    .map(([color, y]) => box(340, 44, String(color), { y: Number(y), corner: 10 }))
    .join('') +
  box(348, 34, '#5A2E17', { y: -84, corner: 14 }) +
  at(70, -120, toppings.basil, { scale: 1.3, turn: 50 });

/**
 * Colour pairs for the third argument of `emoji`, used by `doughnut` alone; two of the keys lead
 * to the same colour.
 */
const cinnamon = { '#6d4534': '#c9803f', '#00a6ed': '#f6dcae', '#ff6dc6': '#f6dcae' };

/**
 * The berries on `pavlova` take turns by `index % 3`, so of 13 five are strawberries and four each
 * are raspberries and blueberries. In `soft-drink` the cola is added last and at full scale, which
 * puts it in front of the two smaller cans. The cream of `milkshake` goes in as the glass's `top`,
 * so it moves and shrinks with the glass, whereas `doughnut` pairs each emoji with its own shadow
 * because `things` can't pass on colours.
 */
export const sweet = {
  tiramisu: dish('rose', tiramisu, 1.1),
  'sticky-date': dish('rose', things(['custard', 350])),
  pavlova: dish(
    'rose',
    shadow(460, 450, 0, 20) +
      circle(196, '#F3D3CB') +
      dollop(166, '#FFFFFF', 0.03) +
      dollop(140, '#F1E3D0', 0.04, 2) +
      dollop(118, '#FFFDF8', 0.05, 3) +
      scatter(13, 104, (index) => [toppings.strawberry, toppings.raspberry, toppings.blueberry][index % 3], {
        scale: 1.8,
      }),
  ),
  gelato: dish('rose', gelato(['#FFF1CF', '#B7CF7D'], emoji('cherries', 84)), 1.1),
  vanilla: dish('rose', gelato(['#FFF1CF', '#FFE9B8'], emoji('cookie', 70)), 1.1),
  pistachio: dish('rose', gelato(['#B7CF7D', '#A4C067'], at(0, 0, toppings.edamame, { scale: 2, turn: 40 })), 1.1),
  chocolate: dish('rose', gelato(['#7A4426', '#693820'], emoji('chocolate-bar', 84)), 1.1),
  mango: dish('rose', gelato(['#FFB52E', '#FFA41B'], emoji('mango', 80)), 1.1),
  'lemon-tart': dish(
    'rose',
    tart(
      '#FFD84A',
      ring(
        78,
        Array.from(
          { length: 6 },
          () =>
            circle(32, '#F4B91E') +
            circle(26, '#FFF2A8') +
            line('M0 -20 V20 M-17 -10 L17 10 M17 -10 L-17 10', '#F4D04A', 3),
        ),
      ) + circle(26, '#FFFDF6'),
    ),
  ),
  doughnut: dish(
    'rose',
    ring(
      108,
      [190, 190, 190].map((size) => shadow(size * 1.1, size * 1.1, 0, 14) + emoji('doughnut', size, cinnamon)),
    ),
  ),
  cookie: dish('rose', things(['cookie', 210, 100, -50], ['cookie', 290, -50, 20])),
  'banana-bread': dish('rose', things(['banana', 190, 140, 40], ['bread', 290, -60, 0])),

  'flat-white': dish('sand', cup('#BE8453', 'heart')),
  latte: dish('sand', cup('#CFA077', 'rosetta')),
  cappuccino: dish('sand', cup('#B67B4A', 'foam')),
  'long-black': dish('sand', cup('#6B3A1E', 'crema')),
  mocha: dish('sand', cup('#7B4728', 'heart', brand.lime)),
  chai: dish('sand', cup('#D9A066', 'spice', '#8C9A5B')),
  'hot-chocolate': dish('sand', cup('#6B3A22', 'marshmallows', brand.red)),
  'pot-of-tea': dish('sand', things(['teapot', 300, -50, -10], ['teacup-without-handle', 150, 150, 80])),
  'iced-latte': dish('lime', at(0, 22, glass({ layers: ['#EED9BD', '#D2A679', '#8A5230'], straw: '' }))),
  'soft-drink': dish(
    'lime',
    at(-120, 14, cans.lemonade, { scale: 0.85 }) + at(120, 14, cans.bloodOrange, { scale: 0.85 }) + cans.cola,
  ),
  cola: dish('lime', cans.cola, 1.08),
  'cola-zero': dish('lime', cans.colaZero, 1.08),
  lemonade: dish('lime', cans.lemonade, 1.08),
  'blood-orange': dish('lime', cans.bloodOrange, 1.08),
  'iced-tea': dish('lime', at(0, 22, glass({ layers: ['#E9A24F', '#D98736'], garnish: 'peach' }))),
  'orange-juice': dish('lime', at(0, 22, glass({ layers: ['#FFAE33', '#FF9A1F'], ice: false, garnish: 'tangerine' }))),
  'green-smoothie': dish(
    'lime',
    at(0, 22, glass({ layers: ['#A6C94A', '#8DB436'], ice: false, garnish: 'kiwi-fruit' })),
  ),
  milkshake: dish(
    'lime',
    at(
      0,
      46,
      glass({
        layers: ['#F9B9C3', '#F59DAC'],
        ice: false,
        top: at(
          0,
          -156,
          dollop(66, '#FFFDF8', 0.06) +
            at(-46, 16, dollop(44, '#FFFDF8', 0.06)) +
            at(46, 16, dollop(44, '#F7EFE6', 0.06)) +
            at(0, -60, emoji('strawberry', 76)),
        ),
      }),
      { scale: 0.94 },
    ),
  ),

  cake: dish('rose', things(['shortcake', 330])),
  muffin: dish('rose', things(['cupcake', 320])),
};
