import type { Network } from './contract';

/** A browser tells by itself; the library for phones would also ask the page's server every minute. */
export const network: Network = {
  subscribe: (listener) => {
    const report = () => listener({ connected: navigator.onLine });
    window.addEventListener('online', report);
    window.addEventListener('offline', report);
    queueMicrotask(report);
    return () => {
      window.removeEventListener('online', report);
      window.removeEventListener('offline', report);
    };
  },
  refresh: () => void window.dispatchEvent(new Event(navigator.onLine ? 'online' : 'offline')),
};
