/*
 * Checks the kilometres between two points against known distances and edge cases.
 */
import { userDistanceFromStore } from './distance';

const sydney = { latitude: -33.8688, longitude: 151.2093 };
const melbourne = { latitude: -37.8136, longitude: 144.9631 };

test('distances are great circles, from numbers and from text', () => {
  const asText = { latitude: '-37.8136', longitude: '144.9631' };
  expect(userDistanceFromStore(sydney, melbourne)).toBeCloseTo(713.4, 0);
  expect(userDistanceFromStore(sydney, asText)).toBe(userDistanceFromStore(sydney, melbourne));
  expect(userDistanceFromStore(sydney, sydney)).toBe(0);
  // One degree apart across the 180th meridian: the longitudes differ by 359, yet the squared sine
  // gives the short way.
  expect(userDistanceFromStore({ latitude: 0, longitude: 179.5 }, { latitude: 0, longitude: -179.5 })).toBeCloseTo(
    111.2,
    1,
  );
  // Missing degrees must not count as 0.
  expect(userDistanceFromStore({ latitude: '', longitude: undefined }, sydney)).toBeNaN();
});
