import { useEffect, useRef, useSyncExternalStore } from 'react';
import { isKioskInUse } from '@/core/kiosk/session';
import { mayRestart } from '@/core/lifetime/under-way';
import { Watched } from '@/core/lifetime/watched';
import { navigation } from '@/core/navigation';
import { network } from '@/platform/network';
import { NoConnection } from './no-connection';

/**
 * An order that was just sent may have arrived without its reply: only the same screen sends it as the same order. And a
 * kiosk that starts again forgets its customer with their cart.
 */
const keepsOrder = () => navigation.isOpen('checkout') || navigation.isOpen('orderHistory') || isKioskInUse();

function retry() {
  network.refresh();
  if (mayRestart() && !keepsOrder()) navigation.restart();
}

const offline = new Watched(false);
const useOffline = () => useSyncExternalStore(offline.subscribe, offline.get);

/** Covers the app for as long as the device isn't connected. */
export function NoNetwork() {
  const isOffline = useOffline();
  useEffect(() => network.subscribe(({ connected }) => offline.set(connected !== true)), []);
  return isOffline && <NoConnection onRetry={retry} />;
}

/** In place of a home whose start has failed. While the device isn't connected that is said above; then it starts again. */
export function StartFailed({ onRetry }: { onRetry: () => void }) {
  const isOffline = useOffline();
  const wasOffline = useRef(isOffline);
  useEffect(() => {
    if (wasOffline.current && !isOffline) onRetry();
    wasOffline.current = isOffline;
  }, [isOffline, onRetry]);
  return !isOffline && <NoConnection onRetry={onRetry} />;
}
