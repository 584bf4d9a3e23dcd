import { isExactlyTrue } from '@/core/theme';
import { type HapticKind, haptics } from '@/platform/haptics';

/** A tap that the hand feels, where the brand wants them. */
export function haptic(kind: HapticKind) {
  if (isExactlyTrue('haptic_feedback_enabled')) void haptics.play(kind);
}
