import { sandboxState } from '@/platform/sandbox/state';
import { settings } from '@/platform/settings';
import { type Location, reading } from './contract';

const told = async () => (await sandboxState()).location;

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
