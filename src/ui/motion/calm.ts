import { AccessibilityInfo } from 'react-native';
import type { Movement } from './frames';

let still = false;

const ask = () =>
  AccessibilityInfo.isReduceMotionEnabled().then(
    (wanted) => {
      still = wanted;
    },
    () => {},
  );
ask();
AccessibilityInfo.addEventListener('reduceMotionChanged', ask);

export const wantsLessMotion = () => still;

/** For people who asked their device for less motion, what comes or goes only fades. */
export function calm(movement: Movement): Movement {
  const [, direction] = (still && /^(?:slide|zoom|fade)(In|Out)(?:Up|Down|Left|Right)?$/.exec(movement)) || [];
  return direction ? (`fade${direction}` as Movement) : movement;
}
