import { offsetOf, scaleAt, spotOf } from './mercator';

const sydney = spotOf({ latitude: -33.87, longitude: 151.21 });

test('north is up, and the Pacific is crossed the short way', () => {
  const portland = offsetOf(spotOf({ latitude: 45.53, longitude: -122.7 }), sydney, 0);
  expect(portland.x).toBeCloseTo((86.09 / 360) * 256, 1);
  expect(portland.y).toBeLessThan(0);
});

test('the scale is as long as the distance that it names', () => {
  const kilometreNorth = spotOf({ latitude: -33.87 + 1 / 111.32, longitude: 151.21 });
  const scale = scaleAt(sydney, 13, 100);
  expect(scale.text).toBe('1 km');
  expect(scale.points).toBeCloseTo(-offsetOf(kilometreNorth, sydney, 13).y, 1);
});
