/** Stand-ins for the native parts of packages, which only a phone has. Each does the least that the app notices. */

/** A package whose operations are all done at once, and answer nothing. */
const mockQuiet = (own = {}) =>
  new Proxy(
    { __esModule: true, ...own },
    {
      get: (members, name) => {
        if (!(name in members) && name !== 'then') members[name] = jest.fn(async () => undefined);
        return members[name];
      },
    },
  );

/** Something to listen to, where nothing ever happens. */
const mockSilent = () => () => {};

jest.mock('react-native-keyboard-controller', () => jest.requireActual('react-native-keyboard-controller/jest'));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@react-native-community/netinfo', () =>
  jest.requireActual('@react-native-community/netinfo/jest/netinfo-mock.js'),
);

// By this react-redux knows a phone. Elsewhere components within others can miss a change of the store.
Object.defineProperty(globalThis, 'navigator', { value: { product: 'ReactNative' }, configurable: true });

// Expo brings means of the web that are native too. Node has its own.
jest.mock('expo/src/winter', () => ({}));
const node = require('node:vm').runInThisContext('globalThis');
Object.defineProperty(globalThis, 'fetch', {
  value: async (url, { method, headers, body } = {}) => {
    // The sandbox closes a connection that was idle while code was loaded here, so none is used twice.
    const reply = await node.fetch(String(url), { method, headers: { ...headers, Connection: 'close' }, body });
    const text = await reply.text();
    return { ok: reply.ok, status: reply.status, text: async () => text, json: async () => JSON.parse(text) };
  },
});

// The app never ends by itself, and mustn't keep the tests from it.
for (const name of ['setTimeout', 'setInterval']) {
  const start = globalThis[name];
  globalThis[name] = (...given) => {
    const timer = start(...given);
    timer.unref?.();
    return timer;
  };
}

// The device.
jest.mock('react-native-mmkv', () => {
  const texts = new Map();
  return {
    createMMKV: () => ({
      getString: (key) => texts.get(key),
      set: texts.set.bind(texts),
      contains: texts.has.bind(texts),
      remove: texts.delete.bind(texts),
    }),
  };
});
jest.mock('expo-crypto', () => {
  const crypto = require('node:crypto');
  return {
    randomUUID: crypto.randomUUID,
    CryptoDigestAlgorithm: {},
    digestStringAsync: async (_algorithm, text) => crypto.createHash('sha256').update(text).digest('hex'),
  };
});
jest.mock('expo-localization', () => ({ getLocales: () => [{ regionCode: 'AU' }] }));
jest.mock('expo-device', () => ({ DeviceType: { TABLET: 2 }, deviceType: 2, manufacturer: 'Tabletmaker' }));
jest.mock('expo-location', () =>
  mockQuiet({
    Accuracy: {},
    PermissionStatus: {},
    getForegroundPermissionsAsync: async () => ({}),
    requestForegroundPermissionsAsync: async () => ({ granted: true }),
    getLastKnownPositionAsync: async () => ({ coords: { latitude: -33.88, longitude: 151.21 } }),
  }),
);
jest.mock('expo-notifications', () => mockQuiet({ AndroidImportance: {} }));
jest.mock('expo-alternate-app-icons', () => mockQuiet({ getAppIconName: () => null }));
jest.mock('expo-file-system', () => {
  const { fetch } = globalThis;
  class File {
    exists = false;
    constructor(...steps) {
      this.uri = steps.at(-1);
    }
    static downloadFileAsync = async () => {};
    create() {}
    list = () => [];
    move = async () => {};
    text = async () => (await fetch(this.uri)).text();
  }
  return { File, Directory: File, Paths: {} };
});

// What draws something of its own.
jest.mock('react-native-maps', () => ({ __esModule: true, default: 'Map', Marker: 'Marker' }));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('expo-blur', () => ({ BlurView: require('react-native').View }));
jest.mock('expo-video', () => ({ useVideoPlayer: () => ({}), VideoView: 'Video' }));

// Outside services.
jest.mock('@react-native-firebase/app', () => mockQuiet());
jest.mock('@react-native-firebase/analytics', () => mockQuiet());
jest.mock('@react-native-firebase/crashlytics', () => mockQuiet());
jest.mock('@react-native-firebase/database', () => mockQuiet());
jest.mock('@react-native-firebase/auth', () =>
  mockQuiet({
    getAuth: () => ({ currentUser: null }),
    onAuthStateChanged: (_auth, listener) => {
      setTimeout(listener, 0, null);
      return () => {};
    },
  }),
);
jest.mock('@react-native-firebase/messaging', () =>
  mockQuiet({ AuthorizationStatus: {}, onMessage: mockSilent, onNotificationOpenedApp: mockSilent }),
);
jest.mock('@sentry/react-native', () => mockQuiet());
jest.mock('@microsoft/react-native-clarity', () => mockQuiet({ LogLevel: {} }));
jest.mock('react-native-fbsdk-next', () =>
  Object.fromEntries(['AEMReporterIOS', 'AppEventsLogger', 'Settings'].map((part) => [part, mockQuiet()])),
);
jest.mock('@invertase/react-native-apple-authentication', () => ({ appleAuth: {}, appleAuthAndroid: {} }));
jest.mock('@react-native-google-signin/google-signin', () => ({ GoogleSignin: mockQuiet() }));
jest.mock('@stripe/stripe-react-native', () => mockQuiet());
jest.mock('react-native-square-in-app-payments', () => mockQuiet());
jest.mock('@stripe/stripe-terminal-react-native', () => require('./terminal'));

// Nothing is laid out here, so a list is told that it has room.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const measured = (height) => () => ({ x: 0, y: 0, width: 390, height });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: measured(844),
    measureFirstChildLayout: measured(844),
    measureItemLayout: measured(120),
  };
});
