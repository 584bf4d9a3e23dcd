import type { Size } from './notation';
import { norwood, portland } from './sites';

export const sizeIds = {
  regular: 100,
  large: 102,
  slab: 103,
  threePieces: 111,
  sixPieces: 112,
  ninePieces: 113,
  original: 121,
  hot: 122,
};

export const pizzaSizes = (regular: number): Size[] => [
  { id: sizeIds.regular, name: 'Regular', price: regular, byDefault: true, description: '28 cm, feeds one' },
  { id: sizeIds.large, name: 'Large', price: regular + 6, description: '34 cm, feeds two' },
  {
    id: sizeIds.slab,
    name: 'Roman slab',
    price: regular + 17,
    description: 'Half a metre for the table',
    notAt: [norwood],
  },
];

export const twoSizes = (regular: number, large: number): Size[] => [
  { id: sizeIds.regular, name: 'Regular', price: regular, byDefault: true },
  { id: sizeIds.large, name: 'Large', price: large },
];

/** Each stands for a number of pieces and a coating at once, and has the ids of both. */
export const pieces = (three: number, six: number, nine: number): Size[] =>
  [
    { coating: 'Original', coatingId: sizeIds.original, more: 0 },
    { coating: 'Hot', coatingId: sizeIds.hot, more: 1 },
  ].flatMap(({ coating, coatingId, more }) => [
    { id: `${sizeIds.threePieces},${coatingId}`, name: `3 pieces - ${coating}`, price: three + more, byDefault: !more },
    { id: `${sizeIds.sixPieces},${coatingId}`, name: `6 pieces - ${coating}`, price: six + more },
    {
      id: `${sizeIds.ninePieces},${coatingId}`,
      name: `9 pieces - ${coating}`,
      price: nine + more,
      soldOutAt: more ? [portland] : [],
    },
  ]);

/** Titles of the two parts of a `pieces` name. */
export const piecesTitles = ['Pieces', 'Coating'];
