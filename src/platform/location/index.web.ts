import { settings } from '@/platform/settings';
import { type Location, type Position, reading } from './contract';

/** Where the sandbox says that the device is; "lost" has the permission, but finds no position. */
export type SandboxLocation = Position | 'refused' | 'lost';

const told = async (): Promise<SandboxLocation> =>
  (await (await fetch(new URL('/sandbox', settings.PLENWICK_API_URL))).json()).location;

const sandbox: Location = {
  requestPermission: async () => (await told()) !== 'refused',
  getPosition: async () => {
    const position = await told();
    if (typeof position === 'string') throw new Error('The sandbox gives no position');
    return position;
  },
};

/** A browser asks for the permission when the position is read. */
const browser: Location = {
  requestPermission: async () => 'geolocation' in navigator,
  getPosition: () =>
    new Promise((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(
        ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
        reject,
        { ...reading, enableHighAccuracy: true },
      ),
    ),
};

export const location = settings?.sandbox ? sandbox : browser;
