/*
 * Draws shop fronts, each on a street with its own sky, wall and two things standing beside the
 * door. The art is joined into strings when the module loads; calling an entry only wraps its
 * string in the outer SVG.
 */
import { wordmark } from './brand';
import { type Art, at, box, circle, emoji, path } from './drawing';
import { onGround } from './frames';
import { brand } from './palette';

/**
 * `left` and `right` are an emoji name and its size, spread straight into `emoji`.
 */
type Street = { sky: string; wall: string; pavement?: string; left: [string, number]; right: [string, number] };

/**
 * Ten stripes of 45 run from -225 to 225, red first, each ending in a half circle that reaches
 * down to 42.5.
 */
const stripes = Array.from({ length: 10 }, (_, index) =>
  path(`M${-225 + index * 45} -42 h45 v62 a22.5 22.5 0 0 1 -45 0 Z`, index % 2 ? brand.cream : brand.red),
).join('');

const window = (x: number, width: number): Art =>
  box(width, 150, '#5B2B22', { x, y: 112, corner: 6 }) +
  box(width - 16, 134, '#FFE3A3', { x, y: 112, corner: 3 }) +
  circle(15, '#FFF8E0', x, 84) +
  box(4, 40, '#5B2B22', { x, y: 60 }) +
  box(width - 16, 34, '#B4763F', { x, y: 162 });

/**
 * The stripes come last because they hang over the top edge of the windows.
 */
const shop = (wall: string): Art =>
  [
    box(480, 400, wall, { y: 22 }),
    box(504, 22, 'rgba(33,15,14,0.25)', { y: -182, corner: 6 }),
    box(420, 104, brand.ink, { y: -104, corner: 12 }),
    at(-170, -145, wordmark(brand.cream), { scale: 0.58 }),
    window(-110, 210),
    box(92, 190, '#5B2B22', { x: 52, y: 127, corner: 6 }),
    box(66, 110, '#FFE3A3', { x: 52, y: 104, corner: 4 }),
    circle(6, brand.lime, 84, 170),
    window(166, 110),
    stripes,
  ].join('');

/**
 * The y of each emoji is 540 less half its size, 390 for 300 and 445 for 190, so big and small
 * things stand on one line. The pavement follows the shop to cover its foot.
 */
const store = ({ sky, wall, pavement = '#D9C7AE', left, right }: Street) =>
  onGround(
    900,
    600,
    sky,
    [
      circle(78, 'rgba(255,255,255,0.55)', 760, 110),
      at(450, 300, shop(wall)),
      box(900, 90, pavement, { x: 450, y: 566 }),
      box(900, 8, 'rgba(33,15,14,0.12)', { x: 450, y: 525 }),
      at(120, 540 - left[1] / 2, emoji(...left)),
      at(790, 540 - right[1] / 2, emoji(...right)),
    ].join(''),
  );

export const places = {
  'store-surry-hills': store({
    sky: '#DCE9EC',
    wall: '#C9765A',
    left: ['deciduous-tree', 300],
    right: ['bicycle', 190],
  }),
  'store-newtown': store({ sky: '#F6DFD8', wall: '#5F7486', left: ['guitar', 180], right: ['motor-scooter', 210] }),
  'store-fitzroy': store({ sky: '#E3E1EE', wall: '#7F8C5A', left: ['potted-plant', 170], right: ['tram', 250] }),
  'store-norwood': store({ sky: '#FBE6C8', wall: '#E2C08D', left: ['rose', 170], right: ['deciduous-tree', 280] }),
  'store-fremantle': store({ sky: '#CFE8F0', wall: '#F4EBDD', left: ['palm-tree', 320], right: ['sailboat', 220] }),
  'store-portland': store({
    sky: '#D8E3DA',
    wall: '#4E6B5C',
    left: ['evergreen-tree', 330],
    right: ['evergreen-tree', 260],
  }),
};
