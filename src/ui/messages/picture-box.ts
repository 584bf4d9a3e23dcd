type Size = { width: number; height: number };

export type PictureBox = Size & { contentFit: 'cover' | 'contain' };

/** A message's picture is as wide as the window, and leaves room for the texts: a taller one is cut. */
export function pictureBox(natural: Size, window: Size): PictureBox | null {
  const height = (natural.height * window.width) / natural.width;
  if (!(height > 0 && height < Number.POSITIVE_INFINITY)) return null;
  const highest = 0.8 * window.height - 200;
  return height > highest
    ? { width: window.width, height: highest, contentFit: 'cover' }
    : { width: window.width, height, contentFit: 'contain' };
}
