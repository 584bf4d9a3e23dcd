import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { AppState } from '@/core/state/app-state';
import { loadedLater } from '@/ui/loaded-later';
import { CrashBoundary } from './crashes/crash-boundary';
import { firstScreenStands } from './first-screen/standing';
import { LaunchScreen } from './launch/launch-screen';

const NotificationHandler = loadedLater(
  async () => (await import('./messages/notification-handler')).NotificationHandler,
);
const Loader = loadedLater(async () => (await import('@/ui/loader')).Loader);
const NoNetwork = loadedLater(async () => (await import('./notices/no-network')).NoNetwork);

/** Milliseconds in which a quick start is over: the loader would only flash up in it. */
const blink = 300;

/** What lies over every scene, from the lowest to the highest. A quick start doesn't wait for it. */
export function Overlays() {
  const [due, setDue] = useState(false);
  useEffect(() => {
    const begin = () => setDue(true);
    const timer = setTimeout(begin, blink);
    firstScreenStands.then(begin);
    return () => clearTimeout(timer);
  }, []);
  return (
    <>
      <CrashBoundary>{due && <NotificationHandler />}</CrashBoundary>
      <CrashBoundary>{due && <LoaderOnceNeeded />}</CrashBoundary>
      <CrashBoundary>
        <LaunchScreen />
      </CrashBoundary>
      <CrashBoundary>{due && <NoNetwork />}</CrashBoundary>
    </>
  );
}

/**
 * The loader begins shown, so it is there from the first time on that something loads. Before the first theme it has no
 * look of its own: the first scene's ground does its work.
 */
function LoaderOnceNeeded() {
  const needed = useSelector(({ loader, theme }: AppState) => loader.show && Boolean(theme.config));
  const [ready, setReady] = useState(false);
  const [begun, setBegun] = useState(false);
  useEffect(() => void Loader.load().then(() => setReady(true)), []);
  if (ready && needed && !begun) setBegun(true);
  return begun && <Loader />;
}
