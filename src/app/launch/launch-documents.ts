import { animation, ellipse, filled, layer, moving, placed, rectangle, still } from '@/ui/vector-animation';

/** One look of the launch: the disc that fills the screen, and the logo before and on it. */
type Colours = { name: string; disc: string; logo: string; logoOnDisc: string };

const cream = '#F9F2E8';
const ink = '#210F0E';

/** By the animation key of a customer's status level. */
const looks: Record<string, Colours> = {
  red: { name: 'Red', disc: '#A11320', logo: '#A11320', logoOnDisc: cream },
  green: { name: 'Green', disc: '#EBE86A', logo: ink, logoOnDisc: ink },
  gold: { name: 'Gold', disc: '#DDA63A', logo: ink, logoOnDisc: ink },
  black: { name: 'Black', disc: ink, logo: ink, logoOnDisc: cream },
  staff: { name: 'Cream', disc: '#EBD9BC', logo: ink, logoOnDisc: ink },
};

const lookOf = (status: string) => (Object.hasOwn(looks, status) ? looks[status] : looks.red);

/** A slice whose crust makes it a T, on a field of 567 by 567. */
const logo = (hex: string) => [
  filled(hex, rectangle(still([283.5, 118]), still([452, 108]), 54)),
  filled(
    hex,
    {
      ty: 'sh',
      ks: {
        a: 0,
        k: {
          c: true,
          v: [
            [118, 196],
            [449, 196],
            [309, 497],
            [258, 497],
          ],
          i: [
            [0, 0],
            [0, 0],
            [10, -22],
            [10, 22],
          ],
          o: [
            [0, 0],
            [0, 0],
            [-10, 22],
            [-10, -22],
          ],
        },
      },
    },
    ellipse(still([224, 256]), still([62, 62])),
    ellipse(still([336, 288]), still([62, 62])),
    ellipse(still([278, 378]), still([54, 54])),
  ),
];

const logoCentre = still([283.5, 283.5]);

/** The hole through which the app comes into view: what lies under it is drawn outside of it only. */
const wipe = (ind: number, nm: string) =>
  layer({
    ind,
    nm,
    td: 1,
    ip: 104,
    op: 130,
    shapes: [filled('#000000', ellipse(still([440, 901.1]), moving([104, [235.4, 235.4]], [129, [2340, 2340]])))],
  });

/** The whole launch of 130 frames. From frame 60 on it covers the screen, until the hole opens at frame 104. */
export function launchDocument(status: string) {
  const { name, disc, logo: before, logoOnDisc } = lookOf(status);
  return animation(`05_LoadingScreen_${name}`, 880, 1920, 130, [
    wipe(1, 'Radial Wipe 5'),
    layer({
      ind: 2,
      nm: 'Logo on disc',
      parent: 4,
      tt: 2,
      ip: 70,
      op: 130,
      ks: placed({ a: logoCentre, p: still([0, 12.595]), s: moving([70, [2.382, 48.392]], [90, [48.392, 48.392]]) }),
      shapes: logo(logoOnDisc),
    }),
    layer({
      ind: 4,
      nm: 'Null 5',
      ty: 3,
      ip: 0,
      op: 130,
      ks: placed({
        p: moving([62, [440, 960]], [81, [440, 901.1]]),
        s: moving([0, [0, 0]], [15, [104, 104]], [25, [100, 100]], [62, [100, 100]], [82, [209.6, 209.6]]),
      }),
    }),
    layer({
      ind: 9,
      nm: 'Logo',
      parent: 4,
      ip: 0,
      op: 70,
      ks: placed({ a: logoCentre, p: still([0, 11.403]), s: moving([60, [48.01, 48.01]], [70, [2, 48.01]]) }),
      shapes: logo(before),
    }),
    wipe(11, 'Radial Wipe'),
    layer({
      ind: 12,
      nm: 'Second bg 2',
      parent: 4,
      tt: 2,
      ip: 70,
      op: 130,
      shapes: [filled(disc, ellipse(still([0, 0]), moving([67, [0, 0]], [70, [15.36, 253.36]], [96, [1180, 1180]])))],
    }),
    layer({
      ind: 14,
      nm: 'Default bg',
      ip: 0,
      op: 90,
      ks: placed({ o: moving([0, [0]], [10, [100]]) }),
      shapes: [filled(cream, rectangle(still([440, 960]), moving([0, [0, 0]], [13, [880, 1920]])))],
    }),
  ]);
}

/** What moves until the launch begins: the logo as the launch begins with it, swaying. */
export const waitingDocument = (status: string) =>
  animation('Waiting', 200, 200, 120, [
    layer({
      ind: 1,
      nm: 'Logo',
      ip: 0,
      op: 120,
      ks: placed({
        a: logoCentre,
        p: still([100, 100]),
        s: moving([0, [21, 21]], [60, [19, 19]], [120, [21, 21]]),
        r: moving([0, [-6]], [60, [6]], [120, [-6]]),
      }),
      shapes: logo(lookOf(status).logo),
    }),
  ]);
