/**
 * The settings that a build carries for one brand, read from the environment (or the file `.env`).
 * This file also runs in the bundler, so it imports nothing.
 */

// These tell a slip from a value: nobody promises how long an id or a key is.
const key = /^[\w-]+$/;
const digits = /^\d+$/;
const googleClient = /^\d+(-[a-z0-9]+)?\.apps\.googleusercontent\.com$/;
const firebaseApp = (platform: string) => new RegExp(`^\\d+:\\d+:${platform}:[0-9a-f]+$`);
const host = /^[a-z0-9-]+(\.[a-z0-9-]+)+$/;
const something = /\S/;

/** An address over HTTPS, or over HTTP on this machine. What follows its host is as given, since more is put after it. */
const url = (path: RegExp) => ({
  test: (text: string) => {
    if (!URL.canParse(text)) return false;
    const { protocol, hostname } = new URL(text);
    const isSafe = protocol === 'https:' || (protocol === 'http:' && hostname === 'localhost');
    return isSafe && path.test(text.replace(/^\w+:\/\/[^/?#]*/, ''));
  },
});

type Form = { test(text: string): boolean };

/** Each service's settings come all together or not at all; the backend's are always needed. */
const services = {
  backend: {
    PLENWICK_API_URL: url(/^\/v1\/$/),
    ACCESS_TOKEN: key,
    JWT_SALT: key,
    CRASHLOG_KEY: key,
    APP_BUILD_VERSION: /^\d+(\.\d+)+$/,
    APPLE_ID: digits,
  },
  Stripe: { STRIPE_URL: url(/^\/v1\/$/) },
  eWAY: { EWAY_URL: url(/^\/$/) },
  Square: { SQUARE_APPLICATION_ID: /^(sandbox-)?sq0id[a-z]-[\w-]+$/ },
  'Apple Pay': { MERCHANT_ID: /^merchant(\.[\w-]+)+$/ },
  'Google sign-in': { APP_IOS_CLIENT_ID: googleClient, APP_WEB_CLIENT_ID: googleClient },
  'Sign in with Apple on Android': { APPLE_SERVICE_ID: /^[\w-]+(\.[\w-]+)+$/, APPLE_REDIRECT_URI: url(/^\/./) },
  support: { SUPPORT_EMAIL: /^\S+@\S+$/ },
  'design credit': { DESIGN_CREDIT: something },
  maps: { GOOGLE_PLACES_API_KEY: key },
  'address search by a proxy': { GOOGLE_PLACES_URL: url(/^(\/[\w.-]+)*$/) },
  'order tracking': {
    DT_IOS_CLIENT_ID: googleClient,
    DT_ANDROID_CLIENT_ID: googleClient,
    DT_IOS_APP_ID: firebaseApp('ios'),
    DT_ANDROID_APP_ID: firebaseApp('android'),
    DT_IOS_API_KEY: key,
    DT_ANDROID_API_KEY: key,
    DT_DATABASE_URL: url(/^\/?$/),
    DT_STORAGE_BUCKET: host,
    DT_MESSENGER_SENDER_ID: digits,
    DT_PROJECT_ID: /^[a-z0-9]+(-[a-z0-9]+)*$/,
  },
  'order links': { LINK_HOST: host },
  'crash reports': { CRASH_REPORT_DSN: url(/./) },
  Facebook: { FACEBOOK_APP_ID: digits, FACEBOOK_CLIENT_TOKEN: something },
  'icons of the status levels': { APP_STATUS_ICONS: /^[^,]+\.png(,[^,]+\.png)*$/ },
  'phone app': {
    APP_NAME: something,
    APP_ICON: /\.png$/,
    APP_ID: /^[A-Za-z][A-Za-z0-9]*(\.[A-Za-z][A-Za-z0-9]*)+$/,
    APP_VERSION: /^\d+(\.\d+){0,2}$/,
    APP_BUILD: /^[1-9]\d*$/,
    FIREBASE_ANDROID_FILE: /\.json$/,
    FIREBASE_IOS_FILE: /\.plist$/,
  },
} satisfies Record<string, Record<string, Form>>;

type SettingsOf<S> = S extends Record<string, Form> ? keyof S : never;
export type SettingName = { [S in keyof typeof services]: SettingsOf<(typeof services)[S]> }[keyof typeof services];

/** Every setting is a text, "" where the brand does without that service. */
export type BuildConfig = Record<SettingName | 'SHOW_IOS_TRACKING_ALERT', string>;

export type Brand = BuildConfig & {
  /** Built for the sample brand on this machine: the only place where stand-ins of outside services run. */
  sandbox: boolean;
};

const names = Object.values(services).flatMap((settings) => Object.keys(settings)) as SettingName[];

export const settingNames: string[] = [...names, 'SHOW_IOS_TRACKING_ALERT'];

/** What the sandbox expects; the ids say in plain sight that they are nobody's. */
const sandboxSettings = (port: string): Partial<BuildConfig> => ({
  PLENWICK_API_URL: `http://localhost:${port}/v1/`,
  ACCESS_TOKEN: '5a4db0c5'.repeat(4),
  JWT_SALT: '0'.repeat(32),
  CRASHLOG_KEY: 'sandbox'.padEnd(30, '0'),
  APP_BUILD_VERSION: '1.0.1',
  APPLE_ID: '0000000000',
  STRIPE_URL: `http://localhost:${port}/stripe/v1/`,
  EWAY_URL: `http://localhost:${port}/eway/`,
  LINK_HOST: 'links.tobbins.test',
  GOOGLE_PLACES_API_KEY: 'sandbox'.padEnd(39, '0'),
  GOOGLE_PLACES_URL: `http://localhost:${port}/maps`,
  SUPPORT_EMAIL: 'help@tobbins.test',
});

type Environment = Record<string, string | undefined>;

const problemsOf = (env: Environment) =>
  Object.entries(services).flatMap(([service, settings]) => {
    const given = Object.keys(settings).filter((name) => env[name]);
    if (given.length === 0 && service !== 'backend') return [];
    return Object.entries(settings as Record<string, Form>).flatMap(([name, form]) => {
      const value = env[name];
      if (!value) return [`${name} is missing (${service})`];
      return form.test(value) ? [] : [`${name} is malformed (${service})`];
    });
  });

/** The brand that the environment describes, or the sandbox where it describes none. */
export function readBrand(env: Environment): Brand {
  const sandbox = !names.some((name) => env[name]);
  const problems = sandbox ? [] : problemsOf(env);
  if (problems.length > 0) throw new Error(`This brand can't be built: ${problems.join('; ')}.`);
  const values: Environment = sandbox ? sandboxSettings(env.SANDBOX_PORT || '4010') : env;
  return {
    ...(Object.fromEntries(names.map((name) => [name, values[name] ?? ''])) as Record<SettingName, string>),
    SHOW_IOS_TRACKING_ALERT: env.SHOW_IOS_TRACKING_ALERT || 'no',
    sandbox,
  };
}
