import { LayoutAnimation } from 'react-native';
import { wantsLessMotion } from './calm';

/** On phones, what the next drawing moves glides to its place. */
export function easeNextLayout() {
  if (!wantsLessMotion()) LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
}
