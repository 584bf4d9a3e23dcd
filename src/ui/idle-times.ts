import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { type InactivityTimes, watchInactivity } from '@/core/kiosk/inactivity';
import { inKiosk } from '@/core/state/in-kiosk';
import { useNewest } from './newest';

/** Runs a kiosk's idle timeout, with these times, while the screen that contains it is open. Draws nothing. */
export function IdleTimes(times: InactivityTimes) {
  const isKiosk = useSelector(inKiosk);
  const newest = useNewest(times);
  useEffect(() => (isKiosk ? watchInactivity(() => newest.current) : undefined), [isKiosk, newest]);
  return null;
}
