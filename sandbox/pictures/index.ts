/*
 * Turns a picture's name into PNG bytes: finds its function, renders the SVG with Resvg and keeps
 * the result in memory for the next request.
 */
import { Resvg } from '@resvg/resvg-js';
import { banners } from './banners';
import { brandPictures } from './brand';
import { places } from './places';
import { savoury } from './savoury';
import { slides } from './slides';
import { sweet } from './sweet';

/**
 * A name used in two groups takes the later group's picture.
 */
const pictures = { ...savoury, ...sweet, ...banners, ...places, ...slides, ...brandPictures };

export type PictureName = keyof typeof pictures;

export const pictureNames = Object.keys(pictures) as PictureName[];

const font = {
  fontFiles: [require.resolve('@expo-google-fonts/figtree/800ExtraBold/Figtree_800ExtraBold.ttf')],
  loadSystemFonts: false,
};

const drawn = new Map<string, Buffer>();

/** A picture as PNG, drawn when it is first asked for; undefined when there is none of that name. */
export const picture = (name: string): Buffer | undefined => {
  // Own keys only, so `toString` finds nothing instead of an inherited function.
  if (!Object.hasOwn(pictures, name)) return undefined;
  const known = drawn.get(name);
  if (known) return known;
  const png = new Resvg(pictures[name as PictureName]().svg, { font }).render().asPng();
  drawn.set(name, png);
  // Later callers get this same Buffer, so it must not be changed.
  return png;
};
