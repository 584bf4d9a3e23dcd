import { processColor } from 'react-native';

type Shape = { ty?: string; it?: Shape[]; c?: object };
type Layer = { nm?: string; shapes?: Shape[] };

/** From 0 to 1, as documents write colours. */
function channels(color: string) {
  const value = Number(processColor(color) ?? 0);
  return [value >>> 16, value >>> 8, value].map((channel) => (channel & 255) / 255);
}

const painted = (shape: Shape, k: number[]): Shape => ({
  ...shape,
  ...(shape.it && { it: shape.it.map((inner) => painted(inner, k)) }),
  ...((shape.ty === 'fl' || shape.ty === 'st') && { c: { a: 0, k } }),
});

/** A copy of the document in which every fill and stroke of the named layers has the given colour. */
export function tinted(document: object, colors: { layer: string; color: string }[]): object {
  const { layers = [] } = document as { layers?: Layer[] };
  return {
    ...document,
    layers: layers.map((layer) => {
      const tint = colors.find((entry) => entry.layer === layer.nm);
      if (!tint || !layer.shapes) return layer;
      const k = channels(tint.color);
      return { ...layer, shapes: layer.shapes.map((shape) => painted(shape, k)) };
    }),
  };
}
