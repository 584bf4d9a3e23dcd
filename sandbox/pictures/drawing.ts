/*
 * Supplies the shapes the pictures are made of, each a function that returns a piece of SVG as
 * text. Pieces are joined by adding strings, and later ones paint over earlier ones. A caller
 * draws around 0, 0 and wraps the result in `at` to place it, which can be nested. Circles and
 * dollops take a radius, ovals and boxes their full width and height.
 */
import { icons } from '@iconify-json/fluent-emoji-flat';
import { brand } from './palette';

/** A piece of SVG drawn around the point 0, 0. */
export type Art = string;

type Placed = { scale?: number; turn?: number };

/**
 * SVG applies these from right to left: the art is scaled, then turned around its own 0, 0, then
 * moved. So x and y are not affected by the scale.
 */
export const at = (x: number, y: number, art: Art, { scale = 1, turn = 0 }: Placed = {}): Art =>
  `<g transform="translate(${round(x)} ${round(y)}) rotate(${round(turn)}) scale(${scale})">${art}</g>`;

export const round = (value: number) => Math.round(value * 10) / 10;

/** `recolour` gives other colours by the icon's own. */
export const emoji = (name: string, size: number, recolour: Record<string, string> = {}): Art => {
  const icon = icons.icons[name];
  if (!icon) throw new Error(`There is no emoji "${name}".`);
  // Matches six-digit colours in lower case only, so the keys of `recolour` must be written that
  // way. Each colour is replaced once, which lets two colours be swapped.
  const body = icon.body.replace(/#[0-9a-f]{6}/g, (color) => recolour[color] ?? color);
  // The icons are taken as 32 wide with their middle at 16, 16, so that point is moved to 0, 0
  // before scaling to `size`.
  return `<g transform="scale(${size / 32}) translate(-16 -16)">${body}</g>`;
};

export const circle = (radius: number, fill: string, x = 0, y = 0): Art =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${radius}" fill="${fill}"/>`;

export const oval = (width: number, height: number, fill: string, x = 0, y = 0): Art =>
  `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${height / 2}" fill="${fill}"/>`;

/** A box with rounded corners, `x` and `y` its middle. */
export const box = (width: number, height: number, fill: string, { x = 0, y = 0, corner = 0 } = {}): Art =>
  `<rect x="${round(x - width / 2)}" y="${round(y - height / 2)}" width="${width}" height="${height}" rx="${corner}" fill="${fill}"/>`;

export const path = (d: string, fill: string): Art => `<path d="${d}" fill="${fill}"/>`;

export const line = (d: string, color: string, width: number): Art =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** A disc with an uneven edge, as if pressed by hand. */
export const dollop = (radius: number, fill: string, unevenness = 0.03, seed = 0): Art => {
  const points = Array.from({ length: 24 }, (_, step) => {
    const angle = (step * Math.PI) / 12;
    // Three and seven whole waves fit in one turn, so the edge closes without a step. The reach
    // differs from the radius by at most 1.6 times `unevenness`: under 9.2 for a radius of 190 at
    // 0.03.
    const reach = radius * (1 + unevenness * (Math.sin(angle * 3 + seed) + Math.sin(angle * 7 + seed * 2) * 0.6));
    return [reach * Math.cos(angle), reach * Math.sin(angle)];
  });
  const middle = (a: number[], b: number[]) => `${round((a[0] + b[0]) / 2)} ${round((a[1] + b[1]) / 2)}`;
  // The points only steer the curves, which meet halfway between them; that keeps the edge smooth.
  // The last curve wraps round to the first point and ends where the path began.
  const curves = points.map(
    (point, step) => `Q${round(point[0])} ${round(point[1])} ${middle(point, points[(step + 1) % 24])}`,
  );
  return path(`M${middle(points[23], points[0])} ${curves.join(' ')} Z`, fill);
};

/** Spreads pieces evenly over a disc, like seeds in a sunflower. */
export const scatter = (
  count: number,
  radius: number,
  piece: (index: number) => Art,
  { start = 0, scale = 1 } = {},
): Art =>
  Array.from({ length: count }, (_, index) => {
    // The square root gives each piece the same share of the area; without it they would crowd the
    // middle. For 46 pieces in a radius of 60, the distances run from about 7 to just under 60.
    const distance = radius * Math.sqrt((index + 0.6) / count);
    const angle = start + index * 2.39996;
    return at(distance * Math.cos(angle), distance * Math.sin(angle), piece(index), {
      turn: (index * 77) % 360,
      scale,
    });
  }).join('');

/** Sets pieces on a circle, the first at the top. */
export const ring = (radius: number, pieces: Art[], start = -90): Art =>
  pieces
    .map((piece, index) => {
      // Angles run clockwise because y grows downwards: four pieces stand at the top, right,
      // bottom and left. The pieces themselves stay upright.
      const angle = ((start + (index * 360) / pieces.length) * Math.PI) / 180;
      return at(radius * Math.cos(angle), radius * Math.sin(angle), piece);
    })
    .join('');

/** What every picture's shadows are filled with. */
export const softness = `<defs>
<radialGradient id="shadow"><stop offset="0.45" stop-color="${brand.ink}" stop-opacity="0.22"/><stop offset="0.78" stop-color="${brand.ink}" stop-opacity="0.09"/><stop offset="1" stop-color="${brand.ink}" stop-opacity="0"/></radialGradient>
</defs>`;

/**
 * The fill refers to the gradient in `softness` by its id, so that text has to be part of the same
 * picture.
 */
export const shadow = (width: number, height: number, x = 0, y = 0) => oval(width, height, 'url(#shadow)', x, y);
