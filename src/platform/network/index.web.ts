import { settings } from '@/platform/settings';
import type { Network } from './contract';

/** The sandbox runs on this machine, and so answers also where the browser finds no network at all. */
const sandboxAnswers = () =>
  fetch(new URL('/', settings.PLENWICK_API_URL), { method: 'HEAD', mode: 'no-cors', cache: 'no-store' }).then(
    () => true,
    () => false,
  );

const isConnected = async () => navigator.onLine || (settings.sandbox && (await sandboxAnswers()));

/** A browser tells by itself; the library for phones would also ask the page's server every minute. */
export const network: Network = {
  subscribe: (listener) => {
    let newest = 0;
    const report = async () => {
      const asked = ++newest;
      const connected = await isConnected();
      if (asked === newest) listener({ connected });
    };
    window.addEventListener('online', report);
    window.addEventListener('offline', report);
    void report();
    return () => {
      newest += 1;
      window.removeEventListener('online', report);
      window.removeEventListener('offline', report);
    };
  },
  refresh: () => void window.dispatchEvent(new Event(navigator.onLine ? 'online' : 'offline')),
};
