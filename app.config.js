require('tsx/cjs');
const { readBrand } = require('./src/platform/settings/read');
const { statusIcons } = require('./src/platform/app-icon/shipped');
const { fonts } = require('./src/ui/fonts');
const { version } = require('./package.json');

const brand = readBrand(process.env);

const locationWhenInUsePermission = 'Location data will be used to find your nearest store';

/** As `colours.ground` in `src/ui/look.ts`, the ground of the app's first picture. */
const ground = '#F8F2E8';

const embedded = (fontFamily, file, weight) => ({
  fontFamily,
  fontDefinitions: [{ path: `./node_modules/@expo-google-fonts/figtree/${file}/Figtree_${file}.ttf`, weight }],
});

/** The phones' own parts of the outside services that the brand uses. */
const servicePlugins = [
  brand.APP_ID && '@react-native-firebase/app',
  brand.APP_ID && '@react-native-firebase/auth',
  brand.APP_ID && '@react-native-firebase/crashlytics',
  // Firebase's parts for iOS can only be linked this way, and iOS 27 ends an app without scenes; Square needs this
  // Android and this Kotlin. Two packages that package.json has built from source lack privacy manifests otherwise.
  [
    'expo-build-properties',
    {
      ios: { useFrameworks: 'static', enableSceneSupport: true },
      android: { minSdkVersion: 28, kotlinVersion: '2.2.21' },
    },
  ],
  // It is linked into every phone app, whether the brand uses it or not.
  brand.APP_ID && 'react-native-square-in-app-payments',
  // Without its own text for the location it would write that of a till.
  brand.APP_ID && ['@stripe/stripe-terminal-react-native', { appDelegate: true, locationWhenInUsePermission }],
  brand.MERCHANT_ID && ['@stripe/stripe-react-native', { merchantIdentifier: brand.MERCHANT_ID }],
  brand.APP_ID &&
    brand.APP_IOS_CLIENT_ID && [
      '@react-native-google-signin/google-signin',
      { iosUrlScheme: brand.APP_IOS_CLIENT_ID.split('.').reverse().join('.') },
    ],
  brand.APP_ID &&
    brand.FACEBOOK_APP_ID && [
      'react-native-fbsdk-next',
      {
        appID: brand.FACEBOOK_APP_ID,
        clientToken: brand.FACEBOOK_CLIENT_TOKEN,
        displayName: brand.APP_NAME,
        scheme: `fb${brand.FACEBOOK_APP_ID}`,
      },
    ],
  brand.SHOW_IOS_TRACKING_ALERT === 'yes' && [
    'expo-tracking-transparency',
    { userTrackingPermission: 'Your data will be used to show you offers that suit you' },
  ],
  // Android 12 and later show the middle of the picture in a circle of 192 points.
  brand.APP_ICON && [
    'expo-splash-screen',
    { image: brand.APP_ICON, backgroundColor: ground, imageWidth: 120, android: { imageWidth: 192 } },
  ],
].filter(Boolean);

module.exports = {
  name: brand.APP_NAME || (brand.sandbox ? "Tobbin's" : 'Order'),
  slug: 'korvani',
  scheme: 'korvani',
  version: brand.APP_VERSION || version,
  icon: brand.APP_ICON || undefined,
  orientation: 'default',
  platforms: ['ios', 'android', 'web'],
  ios: {
    bundleIdentifier: brand.APP_ID || 'test.tobbins.app',
    buildNumber: brand.APP_BUILD || undefined,
    supportsTablet: true,
    userInterfaceStyle: 'light',
    infoPlist: {
      LSApplicationQueriesSchemes: ['comgooglemaps'],
      // iPhones stay upright; iPads turn.
      UISupportedInterfaceOrientations: ['UIInterfaceOrientationPortrait'],
    },
    // What it encrypts are connections and card numbers, which the App Store doesn't ask about.
    config: { usesNonExemptEncryption: false },
    googleServicesFile: brand.FIREBASE_IOS_FILE || undefined,
    entitlements: { 'com.apple.developer.applesignin': ['Default'] },
    associatedDomains: brand.LINK_HOST ? [`applinks:${brand.LINK_HOST}`] : [],
  },
  android: {
    package: brand.APP_ID || 'test.tobbins.app',
    versionCode: Number(brand.APP_BUILD) || undefined,
    adaptiveIcon: brand.APP_ICON ? { foregroundImage: brand.APP_ICON, backgroundColor: '#FFFFFF' } : undefined,
    googleServicesFile: brand.FIREBASE_ANDROID_FILE || undefined,
    intentFilters: brand.LINK_HOST
      ? [
          {
            action: 'VIEW',
            autoVerify: true,
            data: [{ scheme: 'https', host: brand.LINK_HOST, pathPrefix: '/code' }],
            category: ['BROWSABLE', 'DEFAULT'],
          },
        ]
      : [],
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    // First, so that it sees what all others have written.
    './scripts/native-projects',
    [
      'expo-notifications',
      {
        icon: './src/assets/img/notification-icon.png',
        // Firebase proves by a silent message that a number is verified from this app. Without it a web page asks.
        enableBackgroundRemoteNotifications: true,
      },
    ],
    [
      'expo-location',
      {
        locationWhenInUsePermission,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        // It is never asked for, but the App Store wants a text, since the package could.
        motionUsagePermission: 'Your motion data will not be used',
      },
    ],
    [
      'expo-camera',
      {
        cameraPermission: 'Camera access is needed for scanning QR codes.',
        microphonePermission: false,
        recordAudioAndroid: false,
      },
    ],
    [
      'react-native-maps',
      {
        iosGoogleMapsApiKey: (!brand.sandbox && brand.GOOGLE_PLACES_API_KEY) || undefined,
        // With a wrong key Android's map stays blank; without any it ends the app.
        androidGoogleMapsApiKey: brand.GOOGLE_PLACES_API_KEY || 'none',
      },
    ],
    [
      'expo-alternate-app-icons',
      // Android never shows them, but its build asks for a picture of each.
      statusIcons(brand).map(({ name, file }) => ({ name, ios: file, android: { foregroundImage: file } })),
    ],
    // What is loaded at run time, Android has in one weight alone, and not in italics.
    [
      'expo-font',
      {
        android: {
          fonts: [
            embedded(fonts.regular, '400Regular', 400),
            embedded(fonts.semiBold, '600SemiBold', 600),
            embedded(fonts.bold, '700Bold', 700),
          ],
        },
      },
    ],
    ...servicePlugins,
  ],
  // The router's root is read although no router is used.
  extra: { brand, router: { root: 'src/app' } },
};
