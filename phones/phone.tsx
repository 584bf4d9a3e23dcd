import { spawn } from 'node:child_process';
import type { ComponentType } from 'react';
import type { Role } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import { readBrand } from '@/platform/settings/read';
import type { Records } from '../sandbox/records';

/** A Tuesday at lunch time, when everything but breakfast is served. */
const lunch = new Date('2026-11-10T12:30:00+11:00');

/** What a brand does without that gives no settings but the backend's. */
const services = [
  'react-native-fbsdk-next',
  'react-native-square-in-app-payments',
  '@stripe/stripe-react-native',
  '@react-native-google-signin/google-signin',
  '@react-native-firebase/database',
];

type Options = {
  /** A brand without any outside service, whose packages fail the journey when they are used. */
  fewestServices?: boolean;
  /** A tablet on which nobody has started the app yet. */
  tablet?: boolean;
  /** What the sandbox is told before the app starts, by operation. */
  sandbox?: Record<string, object>;
};

const stops: (() => Promise<void> | void)[] = [];

/** Puts the phone away. */
export async function switchOff() {
  for (const stop of stops.splice(0).reverse()) await stop();
}

/** In a process of its own, since a phone's JavaScript has other means than Node's. */
async function startSandbox() {
  const sandbox = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.mts', '--port', '0']);
  stops.push(() => void sandbox.kill());
  for await (const line of sandbox.stdout) {
    const url = String(line).match(/http\S+/)?.[0];
    if (url) return url;
  }
  throw new Error('The sandbox did not start');
}

/** Any use of it throws. */
const untouchable = (name: string) =>
  new Proxy(
    { __esModule: true },
    {
      get(members, member) {
        if (member in members) return true;
        throw new Error(`${name} was used: ${String(member)}`);
      },
    },
  );

/** Starts the app on a new phone that has skipped onboarding, with a sandbox of its own. */
export async function startApp({ fewestServices = false, tablet = false, sandbox = {} }: Options = {}) {
  jest.useFakeTimers({
    now: lunch,
    advanceTimers: true,
    doNotFake: [
      'cancelAnimationFrame',
      'clearImmediate',
      'clearInterval',
      'clearTimeout',
      'hrtime',
      'nextTick',
      'performance',
      'queueMicrotask',
      'requestAnimationFrame',
      'setImmediate',
      'setInterval',
      'setTimeout',
    ],
  });
  stops.push(() => void jest.useRealTimers());
  const url = await startSandbox();
  for (const [operation, body] of Object.entries({ clock: { time: lunch }, ...sandbox }))
    await fetch(`${url}/sandbox/${operation}`, { method: 'POST', body: JSON.stringify(body) });

  jest.resetModules();
  const sample = readBrand({ SANDBOX_PORT: new URL(url).port });
  const { PLENWICK_API_URL, ACCESS_TOKEN, JWT_SALT, CRASHLOG_KEY, APP_BUILD_VERSION, APPLE_ID } = sample;
  const backend = { PLENWICK_API_URL, ACCESS_TOKEN, JWT_SALT, CRASHLOG_KEY, APP_BUILD_VERSION, APPLE_ID };
  const extra = { brand: fewestServices ? readBrand(backend) : sample };
  jest.doMock('expo-constants', () => ({ __esModule: true, default: { expoConfig: { extra } } }));
  jest.doMock('expo-device', () => ({
    DeviceType: { TABLET: 2 },
    deviceType: tablet ? 2 : 1,
    manufacturer: 'Tabletmaker',
  }));
  if (fewestServices) for (const name of services) jest.doMock(name, () => untouchable(name));

  const { AppRegistry, Dimensions, Image, PermissionsAndroid, View } =
    require('react-native') as typeof import('react-native');
  Object.assign(PermissionsAndroid, { request: async () => 'granted' });
  // Nothing is laid out or drawn here.
  Object.assign(View.prototype, { getBoundingClientRect: () => ({ top: 0, left: 0, width: 390, height: 400 }) });
  Object.assign(Image, { getSize: (_uri: string, tell: (...size: number[]) => void) => tell(100, 100) });
  const size = { ...(tablet ? { width: 800, height: 1280 } : { width: 390, height: 844 }), scale: 2, fontScale: 1 };
  Dimensions.set({ window: size, screen: size });
  const { deviceStorage } = require('@/platform/storage') as typeof import('@/platform/storage');
  if (!tablet) deviceStorage.write('state.appInstalled', 'true');
  const { store } = require('@/core/state/store') as typeof import('@/core/state/store');

  const register = jest.spyOn(AppRegistry, 'registerComponent');
  require('@/app');
  const App = register.mock.calls.find(([name]) => name === 'korvani')?.[1]() as ComponentType;

  const { act, cleanup, fireEvent, render, waitFor } =
    require('@testing-library/react-native/pure') as typeof import('@testing-library/react-native');
  stops.push(cleanup);
  const screen = render(<App />);
  // The app goes on by itself, also between the steps of a journey.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });

  /** What is last lies in front. */
  const front = async (found: Promise<ReactTestInstance[]>) => {
    const all = await found;
    return all[all.length - 1];
  };
  const patience = { timeout: 60_000, interval: 100 };
  const field = async (label: string) => front(screen.findAllByLabelText(label, undefined, patience));
  /** A person can't press what the loader covers. */
  const uncovered = () => waitFor(() => expect(store.getState().loader.show).toBe(false), patience);
  return {
    press: async (name: string | RegExp, role: Role = 'button') => {
      await uncovered();
      fireEvent.press(await front(screen.findAllByRole(role, { name }, patience)));
    },
    pressText: async (text: string) => fireEvent.press(await front(screen.findAllByText(text, undefined, patience))),
    fill: async (label: string, text: string) => fireEvent.changeText(await field(label), text),
    /** As the phone does by itself: it changes all the fields before the app draws again. */
    autoFill: async (texts: Record<string, string>) => {
      const fields = await Promise.all(Object.keys(texts).map(field));
      act(() => {
        for (const [place, text] of Object.values(texts).entries()) fireEvent.changeText(fields[place], text);
      });
    },
    see: (text: string) => screen.findAllByText(text, undefined, patience),
    /** The totals of the orders that were placed here, and all the money that was taken. */
    books: async () => {
      const { orders, charges }: Records = await (await fetch(`${url}/sandbox/records`)).json();
      const placed = orders.filter(({ entry }) => Number(entry.id) > 2000);
      return {
        orders: placed.map(({ entry }) => Number(entry.order.total_price)),
        charges: charges.map(({ amount }) => amount),
      };
    },
  };
}
