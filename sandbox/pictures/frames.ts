import { type Art, at, circle, emoji, round, shadow, softness } from './drawing';
import { type Tint, tint } from './palette';

export type Picture = { width: number; height: number; svg: string };

/** A picture without a ground of its own. */
export const cutOut = (width: number, height: number, art: Art) => (): Picture => ({
  width,
  height,
  svg: `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${softness}${art}</svg>`,
});

export const onGround = (width: number, height: number, color: string, art: Art) =>
  cutOut(width, height, `<rect width="${width}" height="${height}" fill="${color}"/>${art}`);

/** A dish on a soft round of light. */
export const dish = (color: Tint, art: Art, scale = 1) =>
  onGround(600, 450, tint[color], circle(262, 'rgba(255,255,255,0.38)', 300, 225) + at(300, 222, art, { scale }));

type Thing = [emoji: string, size: number, x?: number, y?: number, turn?: number];

/** Things standing beside each other, the last in front. */
export const things = (...all: Thing[]): Art =>
  all
    .map(
      ([name, size, x = 0, y = 0, turn = 0]) =>
        shadow(size * 1.05, round(size * 0.2), x, y + size * 0.46) + at(x, y, emoji(name, size), { turn }),
    )
    .join('');

/** A wide strip with pieces side by side, their ends cut by its edges. */
export const strip = (color: Tint, pieces: Art[], scale = 0.74) =>
  onGround(
    1050,
    330,
    tint[color],
    pieces.map((piece, index) => at((1050 * (index + 0.5)) / pieces.length, 165, piece, { scale })).join(''),
  );

type Words = { x?: number; y?: number; anchor?: 'start' | 'middle' | 'end'; spacing?: number };

export const words = (
  text: string,
  size: number,
  fill: string,
  { x = 0, y = 0, anchor = 'start', spacing = 0 }: Words = {},
): Art =>
  `<text x="${x}" y="${y}" font-family="Figtree" font-weight="800" font-size="${size}" letter-spacing="${spacing}" fill="${fill}" text-anchor="${anchor}">${text}</text>`;
