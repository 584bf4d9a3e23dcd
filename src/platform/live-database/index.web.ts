import { settings } from '@/platform/settings';
import type { ConnectLiveDatabase, LiveDatabase } from './contract';

/** Undefined while the sandbox can't be reached. */
const read = (path: string) =>
  fetch(new URL(`/live/${path}`, settings.PLENWICK_API_URL))
    .then((reply) => (reply.ok ? reply.text() : undefined))
    .catch(() => undefined);

const on: LiveDatabase['on'] = (path, listener) => {
  let isWanted = true;
  let last: string | undefined;
  const look = async () => {
    const text = isWanted ? await read(path) : undefined;
    if (!isWanted) return;
    setTimeout(look, 1000);
    if (text === undefined || text === last) return;
    last = text;
    listener(JSON.parse(text));
  };
  void look();
  return () => {
    isWanted = false;
  };
};

const once: LiveDatabase['once'] = (path) =>
  new Promise((resolve) => {
    const stop = on(path, (value) => {
      stop();
      resolve(value);
    });
  });

/** In a browser only the sandbox has drivers. */
export const connectLiveDatabase: ConnectLiveDatabase = async () => (settings.sandbox ? { once, on } : null);
