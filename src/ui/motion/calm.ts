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

/** They show that the app still works. */
const signsOfWaiting: Movement[] = ['rotate', 'swell'];

/** For the same people, what only catches the eye rests on its first frame. */
export const mayPlay = (movement: Movement) =>
  !still || calm(movement).startsWith('fade') || signsOfWaiting.includes(movement);

/** How long something takes to slide to its place: for the same people it is there at once. */
export const travelTime = (milliseconds: number) => (still ? 0 : milliseconds);
