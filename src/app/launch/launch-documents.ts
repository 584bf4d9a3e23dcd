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

type Value = number | number[];

const still = (k: Value) => ({ a: 0, k });

/** A value that moves through its key frames, slow at each of them. */
const moving = (...frames: [frame: number, value: number[]][]) => ({
  a: 1,
  k: frames.map(([t, s]) => ({ t, s, o: { x: 0.4, y: 0 }, i: { x: 0.3, y: 1 } })),
});

type Property = ReturnType<typeof still | typeof moving>;

/** Where a layer or group stands: position, anchor, scale in percent, rotation, opacity in percent. */
const placed = (place: Partial<Record<'p' | 'a' | 's' | 'r' | 'o', Property>>) => ({
  p: still([0, 0]),
  a: still([0, 0]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
  ...place,
});

const colour = (hex: string) =>
  still([1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16) / 255).concat(1));

const filled = (hex: string, ...shapes: object[]) => ({
  ty: 'gr',
  // The even-odd rule cuts a shape that lies on another out of it.
  it: [...shapes, { ty: 'fl', c: colour(hex), o: still(100), r: 2 }, { ty: 'tr', ...placed({}) }],
});

const ellipse = (p: Property, s: Property) => ({ ty: 'el', p, s });
const rectangle = (p: Property, s: Property, r = 0) => ({ ty: 'rc', p, s, r: still(r) });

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

type Layer = { ind: number; nm: string; ip: number; op: number; ks?: object; [more: string]: unknown };

const layer = ({ ks = placed({}), ...rest }: Layer) => ({ ty: 4, ddd: 0, sr: 1, st: 0, bm: 0, ao: 0, ks, ...rest });

const animation = (nm: string, w: number, h: number, op: number, layers: object[]) => ({
  v: '5.5.7',
  fr: 60,
  ip: 0,
  op,
  w,
  h,
  nm,
  ddd: 0,
  assets: [],
  layers,
  markers: [],
});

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
