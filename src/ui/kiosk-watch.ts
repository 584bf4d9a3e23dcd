import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { type InactivityTimes, watchInactivity } from '@/core/session/kiosk-inactivity';
import type { AppState } from '@/core/state/app-state';
import { useNewest } from './newest';

/** At a kiosk, has a customer asked who stopped touching the screen that holds it. It draws nothing. */
export function KioskWatch(times: InactivityTimes) {
  const inKiosk = useSelector((state: AppState) => state.kioskMode.enabled === true);
  const newest = useNewest(times);
  useEffect(() => (inKiosk ? watchInactivity(() => newest.current) : undefined), [inKiosk, newest]);
  return null;
}
