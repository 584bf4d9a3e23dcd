/** @jest-environment node */
import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { expoCommand, sandboxEnvironment } from './expo';

const picture = './src/assets/img/notification-icon.png';

const fewest = {
  PLENWICK_API_URL: 'https://api.brand.example/v1/',
  ACCESS_TOKEN: 'a',
  JWT_SALT: 'b',
  CRASHLOG_KEY: 'c',
  APP_BUILD_VERSION: '1.0.1',
  APPLE_ID: '1',
  APP_NAME: 'Brand',
  APP_ICON: picture,
  APP_ID: 'example.brand',
  APP_VERSION: '3.2.0',
  APP_BUILD: '41',
  FIREBASE_ANDROID_FILE: './firebase.json',
  FIREBASE_IOS_FILE: './firebase.plist',
};

const google = '123-abc.apps.googleusercontent.com';

const all = {
  ...fewest,
  SQUARE_APPLICATION_ID: 'sq0idp-a',
  MERCHANT_ID: 'merchant.example.brand',
  APP_IOS_CLIENT_ID: google,
  APP_WEB_CLIENT_ID: google,
  GOOGLE_PLACES_API_KEY: 'maps',
  LINK_HOST: 'links.brand.example',
  FACEBOOK_APP_ID: '567',
  FACEBOOK_CLIENT_TOKEN: 'd',
  APP_STATUS_ICONS: picture,
  SHOW_IOS_TRACKING_ALERT: 'yes',
};

const run = (folder: string, brand: object, ...command: string[]) =>
  new Promise<{ code: number | null; output: string }>((resolve) => {
    const child = spawn(process.execPath, command, {
      cwd: folder,
      env: { ...sandboxEnvironment(0), ...brand, CI: '1' },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    child.stdout.on('data', (data) => (output += data));
    child.stderr.on('data', (data) => (output += data));
    child.on('close', (code) => resolve({ code, output }));
  });

const expo = (folder: string, brand: object, ...command: string[]) =>
  run(folder, brand, path.resolve(expoCommand[0]), ...command);

type Linked = { configuration: { buildFromSource: string[] }; modules: { pods: { podName: string }[] }[] };

/** The iPhone's frameworks that are built from source, asked for as the Podfile does. */
async function frameworksFromSource(folder: string) {
  const ask = ['--eval', "require('expo/bin/autolinking')", 'expo-modules-autolinking', 'resolve'];
  const { output } = await run(folder, {}, '--no-warnings', ...ask, '--platform', 'apple', '--json');
  const { configuration, modules }: Linked = JSON.parse(output);
  const names = modules.flatMap(({ pods }) => pods.map(({ podName }) => podName));
  return names.filter((name) => configuration.buildFromSource.includes(name)).sort();
}

const folders: string[] = [];

/** The native projects that Expo writes for a brand, as a function that reads their files. */
async function projectsOf(brand: object, { times = 1 } = {}) {
  const folder = mkdtempSync(path.join(tmpdir(), 'native-'));
  folders.push(folder);
  for (const name of ['node_modules', 'src', 'scripts', 'app.config.js'])
    symlinkSync(path.resolve(name), path.join(folder, name));
  writeFileSync(path.join(folder, 'package.json'), readFileSync('package.json'));
  writeFileSync(path.join(folder, 'firebase.json'), '{}');
  writeFileSync(path.join(folder, 'firebase.plist'), '<plist version="1.0"><dict/></plist>');
  for (let time = 0; time < times; time += 1) {
    const { code, output } = await expo(folder, brand, 'prebuild', '--no-install');
    if (code !== 0) throw new Error(output);
  }
  writeFileSync(path.join(folder, fromSource), (await frameworksFromSource(path.join(folder, 'ios'))).join(' '));
  return (file: string) => (existsSync(path.join(folder, file)) ? readFileSync(path.join(folder, file), 'utf8') : '');
}

let written: { all: (file: string) => string; fewest: (file: string) => string };

beforeAll(async () => {
  const [ofAll, ofFewest] = await Promise.all([
    // The second time over what the first has written.
    projectsOf(all, { times: 2 }),
    projectsOf(fewest),
  ]);
  written = { all: ofAll, fewest: ofFewest };
}, 120_000);

afterAll(() => {
  for (const folder of folders) rmSync(folder, { recursive: true });
});

const [mainActivity, manifest, gradle, plist, podfile, fromSource] = [
  'android/app/src/main/java/example/brand/MainActivity.kt',
  'android/app/src/main/AndroidManifest.xml',
  'android/app/build.gradle',
  'ios/Brand/Info.plist',
  'ios/Podfile',
  'ios/from-source.txt',
];

describe.each(['all', 'fewest'] as const)('the native projects of a brand with %s services', (services) => {
  test.each([
    ['start the app by its name on Android', mainActivity, '"korvani"'],
    [
      'follow a link once on Android',
      mainActivity,
      /ACTION_MAIN\)\s+super\.onCreate\(null\)\s+}\s[^{]+{\s+setIntent\(intent\)/,
    ],
    ['start the app by its name on iOS', 'ios/Brand/AppDelegate.swift', 'ModuleName: String { "korvani" }'],
    ['allow the lowest Android that Square takes', 'android/gradle.properties', 'android.minSdkVersion=28'],
    [
      'give an exact position on Android 12 too',
      manifest,
      /ACCESS_FINE_LOCATION" tools:remove="android:maxSdkVersion"/,
    ],
    ['may ask Android for the rough position', manifest, /ACCESS_COARSE_LOCATION"\/>/],
    ['have one version of OkHttp', gradle, /^ +details\.belongsTo\("com\.squareup\.okhttp3:aligned/m],
    ["run Square's setup last", podfile, /^post_integrate do[\s\S]*move\(setup, target\.build_phases\.count - 1\)/m],
    ['take part in scenes, without which iOS 27 ends the app', plist, 'UIApplicationSceneManifest'],
    [
      'get the silent message of a phone sign-in',
      plist,
      /UIBackgroundModes<\/key>\s*<array>\s*<string>remote-notification</,
    ],
    ['answer for their encryption', plist, /ITSAppUsesNonExemptEncryption<\/key>\s*<false/],
    ['build from source what lacks its privacy manifest otherwise', fromSource, 'ExpoFileSystem ExpoImage'],
    ['explain motion to the App Store', plist, 'NSMotionUsageDescription'],
    ['carry the version on Android', gradle, /versionCode 41\s+versionName "3\.2\.0"/],
    ['carry the version on iOS', plist, /<string>3\.2\.0<\/string>[\s\S]*CFBundleVersion<\/key>\s*<string>41</],
    ['show the whole icon on Android', 'android/app/src/main/res/mipmap-anydpi-v26/ic_launcher.xml', '<inset'],
    ['begin with the icon on iOS', 'ios/Brand/SplashScreen.storyboard', 'image="SplashScreenLogo"'],
    [
      "know the fonts' weights on Android",
      'android/app/src/main/res/font/xml_abc_diatype_bold.xml',
      'fontWeight="700"',
    ],
  ])('%s', (_what, file, text) => {
    const project = written[services](file);
    expect(project).toMatch(text);
    // Nothing is added a second time.
    if (text instanceof RegExp) expect(project.match(new RegExp(text, 'gm'))).toHaveLength(1);
  });
});

test.each([
  ['the reason for following people', plist, 'NSUserTrackingUsageDescription'],
  ['the start of Facebook on Android', manifest, /AutoInitEnabled" android:value="true"/],
  ['the way back from Google', plist, 'com.googleusercontent.apps.123-abc'],
])('only a brand that uses the service has %s', (_what, file, text) => {
  expect(written.all(file)).toMatch(text);
  expect(written.fewest(file)).not.toMatch(text);
});

test("Expo's packages have the versions that belong together", async () => {
  expect(await expo('.', {}, 'install', '--check')).toMatchObject({ code: 0 });
});
