/*
 * Pins down how a theme's loose list becomes one valid colour per card and one more at the end.
 */
import { colourPoints, gradientOf } from './level-colours';

test.each([
  ['too few colours', ['red', 'blue'], 3, 'red blue blue blue'],
  ['too many', ['red', 'blue', 'gold', 'pink', 'teal'], 2, 'red blue teal'],
  ['a gap, and what is no colour', ['red', null, 'sauce', 'teal'], 3, 'red teal teal teal'],
  ['no list', undefined, 1, 'black black'],
])('the colours of the cards with %s', (_, list, cards, points) => {
  expect(colourPoints(list, cards, 'black').join(' ')).toBe(points);
});

// The stop's own location, 0.5, is dropped: its colour is repeated at 0 and 1.
test('a card with one stop is plain', () => {
  const background = [{ color: 'red', location: '0.5' }];
  expect(gradientOf({ background }, 'black')).toEqual({ colors: ['red', 'red'], locations: [0, 1] });
});
