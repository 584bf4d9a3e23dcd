import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { type InactivityTimes, watchInactivity } from '@/core/kiosk/inactivity';
import { inKiosk } from '@/core/state/in-kiosk';
import { useNewest } from './newest';

/** At a kiosk, has a customer asked who stopped touching the screen that holds it. It draws nothing. */
export function KioskWatch(times: InactivityTimes) {
  const isKiosk = useSelector(inKiosk);
  const newest = useNewest(times);
  useEffect(() => (isKiosk ? watchInactivity(() => newest.current) : undefined), [isKiosk, newest]);
  return null;
}
