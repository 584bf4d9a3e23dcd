import { AccessibilityInfo } from 'react-native';
import type { Movement } from './frames';

test.each<[Movement, Movement | 'rests']>([
  ['slideInUp', 'fadeIn'],
  ['zoomOut', 'fadeOut'],
  ['fadeInOut', 'fadeInOut'],
  ['rotate', 'rotate'],
  ['flip', 'rests'],
  ['bounce', 'rests'],
])('for people who asked for less motion, %s: %s', async (movement, shown) => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(true);
  // It asks the device as it loads.
  const { calm, mayPlay } = await import('./calm');
  expect(mayPlay(movement) ? calm(movement) : 'rests').toBe(shown);
});
