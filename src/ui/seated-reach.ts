import { inKiosk } from '@/core/state/in-kiosk';
import { useWindowDimensions } from './window';

/** Points from a kiosk's foot up to which somebody in a wheelchair reaches. */
export const seatedReach = 1200;

/** The height at the top of a tall kiosk that is out of their reach; 0 on every other device. */
export function useHeightOutOfReach() {
  const { height } = useWindowDimensions();
  return inKiosk() ? Math.max(0, height - seatedReach) : 0;
}
