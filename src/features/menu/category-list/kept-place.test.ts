import { placeAmong } from './kept-place';

const rows = (keys: string) => [...keys].map((key) => ({ key }));

test.each([
  ['rows above have gone', 'cde', { index: 0, inset: 30 }],
  ['rows have come above', 'xyabcde', { index: 4, inset: 30 }],
  ['the row itself has gone', 'abe', { index: 2, inset: 0 }],
  ['nothing is left from there on', 'ab', null],
])('the place at the third row, when %s', (_case, keys, place) => {
  expect(placeAmong(rows(keys), rows('abcde'), { index: 2, inset: 30 })).toEqual(place);
});
