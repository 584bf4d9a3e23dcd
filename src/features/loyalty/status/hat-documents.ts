import { animation, ellipse, filled, layer, moving, placed, rectangle, still } from '@/ui/vector-animation';

type Fills = { top: string; sides: string; band: string; ribbon: string };

/** By the colour key of a status level. */
const fills: Record<string, Fills> = {
  red: { top: '#C8202F', sides: '#A11320', band: '#7E0D18', ribbon: '#F2BB44' },
  green: { top: '#EBE86A', sides: '#C9C74A', band: '#6F716B', ribbon: '#F5F3A8' },
  gold: { top: '#F7CF63', sides: '#E9B23F', band: '#CF942A', ribbon: '#A11320' },
  black: { top: '#3A2826', sides: '#210F0E', band: '#120706', ribbon: '#F2BB44' },
  staff: { top: '#FFFFFF', sides: '#F3E8D5', band: '#E4D0AE', ribbon: '#FFFDF9' },
};

/** A cook's hat, the topmost part first. Its brim stands on the origin. */
function hat(key: string) {
  const { top, sides, band, ribbon } = Object.hasOwn(fills, key) ? fills[key] : fills.red;
  const puff = (x: number, y: number, size: number) => ellipse(still([x, y]), still([size, size]));
  return [
    filled(ribbon, rectangle(still([0, -52]), still([236, 20]))),
    filled(band, rectangle(still([0, -44]), still([236, 88]), 20)),
    filled(top, ellipse(still([0, -186]), still([216, 270]))),
    filled(sides, puff(-104, -160, 176), puff(104, -160, 176)),
  ];
}

const framesPerSecond = 25;

/** Where the hat rests on a canvas of 800: with room for a level's picture below. */
const rest = { x: 400, y: 440 };

/** The hat falls in from above, lands with a squash, bounces once and rocks to rest. */
export function dropDocument(key: string) {
  const zoom = 900 / 800;
  const at = (rise: number) => [rest.x * zoom, (rest.y - rise) * zoom];
  const size = (width: number, height: number) => [width * zoom, height * zoom];
  const ks = placed({
    p: moving([0, at(480)], [9, at(0)], [12, at(0)], [17, at(60)], [22, at(0)]),
    s: moving([7, size(92, 110)], [11, size(118, 76)], [16, size(96, 106)], [23, size(105, 94)], [28, size(100, 100)]),
    r: moving([0, [-14]], [10, [0]], [18, [8]], [25, [-5]], [31, [2]], [36, [0]]),
  });
  const figure = layer({ ind: 1, nm: 'Hat', ip: 0, op: 38, ks, shapes: hat(key) });
  return animation('Drop', 900, 900, 37, [figure], framesPerSecond);
}

/** The hat shrinks, squashes and springs back. It begins and ends as the drop ends. */
export function tapDocument(key: string) {
  const ks = placed({
    p: still([rest.x, rest.y]),
    s: moving([0, [100, 100]], [3, [86, 86]], [7, [114, 80]], [12, [94, 112]], [16, [103, 97]], [19, [100, 100]]),
  });
  const figure = layer({ ind: 1, nm: 'Hat', ip: 0, op: 21, ks, shapes: hat(key) });
  return animation('Tap', 800, 800, 20, [figure], framesPerSecond);
}
