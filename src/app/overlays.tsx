import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { AppState } from '@/core/state/app-state';
import { CrashBoundary } from '@/ui/crash-boundary';
import { InView } from '@/ui/in-view';
import { loadedLater } from '@/ui/loaded-later';
import { useNewTheme } from '@/ui/redraw';
import { firstScreenSettled, useFirstScreenSettled } from './first-screen/settled';
import { LaunchScreen } from './launch/launch-screen';
// Not loaded later: it is needed just when nothing can be loaded.
import { NoNetwork } from './notices/no-network';

const NotificationHandler = loadedLater(
  async () => (await import('./messages/notification-handler')).NotificationHandler,
);
const ItemAdded = loadedLater(async () => (await import('@/features/customise')).ItemAdded);
const Rehearsal = loadedLater(async () => (await import('@/features/customise')).Rehearsal);
const Loader = loadedLater(async () => (await import('@/ui/loader')).Loader);

/** Milliseconds in which a quick start, or what is left of one, is over: the loader would only flash up in it. */
const blink = 300;

/** What lies over every scene, from the lowest to the highest. A quick start doesn't wait for it. */
export function Overlays() {
  useNewTheme();
  const [due, setDue] = useState(false);
  const isSettled = useFirstScreenSettled();
  const hasMenu = useSelector(({ menu }: AppState) => menu.length > 0);
  useEffect(() => {
    const begin = () => setDue(true);
    const timer = setTimeout(begin, blink);
    firstScreenSettled.then(begin);
    return () => clearTimeout(timer);
  }, []);
  return (
    <>
      <CrashBoundary>{isSettled && hasMenu && <Rehearsal />}</CrashBoundary>
      <CrashBoundary>{isSettled && <ItemAdded />}</CrashBoundary>
      <CrashBoundary>
        <BeneathLoader>{due && <NotificationHandler />}</BeneathLoader>
      </CrashBoundary>
      <CrashBoundary>
        <LoaderOnceNeeded />
      </CrashBoundary>
      <CrashBoundary>
        <LaunchScreen />
      </CrashBoundary>
      <CrashBoundary>{due && <NoNetwork />}</CrashBoundary>
    </>
  );
}

/** What it holds is out of view while the loader covers the app. */
export function BeneathLoader({ children }: { children: React.ReactNode }) {
  const loading = useSelector(({ loader }: AppState) => loader.show);
  return <InView when={!loading}>{children}</InView>;
}

/** Before the first theme the loader has no look of its own: the first scene's ground does its work. */
function LoaderOnceNeeded() {
  const hasLook = useSelector(({ theme }: AppState) => Boolean(theme.config));
  const loading = useSelector(({ loader }: AppState) => loader.show);
  const [begun, setBegun] = useState(false);
  useEffect(() => {
    if (!hasLook) return;
    const timer = setTimeout(() => setBegun(true), blink);
    return () => clearTimeout(timer);
  }, [hasLook, loading]);
  return begun && <Loader />;
}
