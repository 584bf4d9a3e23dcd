require('tsx/cjs');
const { readBrand } = require('./src/platform/settings/read');
const { statusIcons } = require('./src/platform/app-icon/shipped');
const { version } = require('./package.json');

const brand = readBrand(process.env);

const locationWhenInUsePermission = 'Location data will be used to find your nearest store';

/** The phones' own parts of the outside services that the brand uses. */
const servicePlugins = [
  brand.APP_ID && '@react-native-firebase/app',
  brand.APP_ID && '@react-native-firebase/auth',
  brand.APP_ID && '@react-native-firebase/crashlytics',
  // Firebase's parts for iOS can only be linked this way; the card reader needs this Android, and Square this Kotlin.
  brand.APP_ID && [
    'expo-build-properties',
    { ios: { useFrameworks: 'static' }, android: { minSdkVersion: 26, kotlinVersion: '2.2.21' } },
  ],
  // It is linked into every phone app, whether the brand uses it or not.
  brand.APP_ID && 'react-native-square-in-app-payments',
  // Without its own text for the location it would write that of a till.
  brand.APP_ID && ['@stripe/stripe-terminal-react-native', { appDelegate: true, locationWhenInUsePermission }],
  brand.MERCHANT_ID && ['@stripe/stripe-react-native', { merchantIdentifier: brand.MERCHANT_ID }],
  brand.APP_ID && brand.APP_WEB_CLIENT_ID && '@react-native-google-signin/google-signin',
  brand.FACEBOOK_APP_ID && [
    'react-native-fbsdk-next',
    {
      appID: brand.FACEBOOK_APP_ID,
      clientToken: brand.FACEBOOK_CLIENT_TOKEN,
      displayName: brand.APP_NAME,
      scheme: `fb${brand.FACEBOOK_APP_ID}`,
    },
  ],
].filter(Boolean);

module.exports = {
  name: brand.APP_NAME || (brand.sandbox ? "Tobbin's" : 'Order'),
  slug: 'korvani',
  scheme: 'korvani',
  version,
  icon: brand.APP_ICON || undefined,
  orientation: 'default',
  platforms: ['ios', 'android', 'web'],
  ios: {
    bundleIdentifier: brand.APP_ID || 'test.tobbins.app',
    supportsTablet: true,
    userInterfaceStyle: 'light',
    infoPlist: { LSApplicationQueriesSchemes: ['comgooglemaps'] },
    googleServicesFile: brand.FIREBASE_IOS_FILE || undefined,
    entitlements: { 'com.apple.developer.applesignin': ['Default'] },
    associatedDomains: brand.LINK_HOST ? [`applinks:${brand.LINK_HOST}`] : [],
  },
  android: {
    package: brand.APP_ID || 'test.tobbins.app',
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
    './scripts/with-root-component-name',
    ['expo-notifications', { icon: './src/assets/img/notification-icon.png' }],
    [
      'expo-location',
      {
        locationWhenInUsePermission,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        motionUsagePermission: false,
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
    ...servicePlugins,
  ],
  // The router's root is read although no router is used.
  extra: { brand, router: { root: 'src/app' } },
};
