// The parts from which the app's own documents for `AnimationPlayer` are put together.

type Value = number | number[];

export const still = (k: Value) => ({ a: 0, k });

/** A value that moves through its key frames, slow at each of them. */
export const moving = (...frames: [frame: number, value: number[]][]) => ({
  a: 1,
  k: frames.map(([t, s]) => ({ t, s, o: { x: 0.4, y: 0 }, i: { x: 0.3, y: 1 } })),
});

type Property = ReturnType<typeof still | typeof moving>;

/** Where a layer or group stands: position, anchor, scale in percent, rotation, opacity in percent. */
export const placed = (place: Partial<Record<'p' | 'a' | 's' | 'r' | 'o', Property>>) => ({
  p: still([0, 0]),
  a: still([0, 0]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
  ...place,
});

const colour = (hex: string) =>
  still([1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16) / 255).concat(1));

export const filled = (hex: string, ...shapes: object[]) => ({
  ty: 'gr',
  // The even-odd rule cuts a shape that lies on another out of it.
  it: [...shapes, { ty: 'fl', c: colour(hex), o: still(100), r: 2 }, { ty: 'tr', ...placed({}) }],
});

export const ellipse = (p: Property, s: Property) => ({ ty: 'el', p, s });
export const rectangle = (p: Property, s: Property, r = 0) => ({ ty: 'rc', p, s, r: still(r) });

type Layer = { ind: number; nm: string; ip: number; op: number; ks?: object; [more: string]: unknown };

export const layer = ({ ks = placed({}), ...rest }: Layer) => ({
  ty: 4,
  ddd: 0,
  sr: 1,
  st: 0,
  bm: 0,
  ao: 0,
  ks,
  ...rest,
});

/** A whole document: its name, size, number of frames, layers from the top down, and frames a second. */
export const animation = (nm: string, w: number, h: number, op: number, layers: object[], fr = 60) => ({
  v: '5.5.7',
  fr,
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
