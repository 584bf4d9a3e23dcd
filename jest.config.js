const own = {
  // As the bundler finds them.
  '^@/(.*)$': '<rootDir>/src/$1',
  '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
};

/** The app on a phone, with its router and its bindings of the native packages, which are all that is replaced. */
const phone = (system) => ({
  displayName: system,
  preset: `jest-expo/${system}`,
  resolver: 'react-native-worklets/jest/resolver.js',
  moduleNameMapper: own,
  // What isn't written in plain JavaScript already.
  transformIgnorePatterns: [
    '/node_modules/(?!(react-native|@react-native|react-native-(reanimated|worklets|safe-area-context|keyboard-controller)|expo|expo-.*|@expo|@expo-google-fonts|@react-navigation|@react-native-community|lottie-react-native|react-redux|react-native-gesture-handler)/)',
  ],
  testMatch: ['<rootDir>/phones/*.test.tsx'],
  setupFiles: ['react-native-gesture-handler/jestSetup.js', '<rootDir>/phones/packages.js'],
});

const browser = {
  displayName: 'browser',
  preset: 'jest-expo/web',
  moduleNameMapper: {
    // As the bundler does for browsers, also inside libraries.
    '^react-native$': 'react-native-web',
    ...own,
  },
  testMatch: [
    // One pattern for each folder: on Windows, Jest takes a brace right after <rootDir>/ for an escaped one.
    ...['src', 'sandbox', 'scripts', 'integration'].map((folder) => `<rootDir>/${folder}/**/*.test.{ts,tsx}`),
    // On Windows, Expo writes no iPhone project, and not everybody may make symbolic links.
    ...(process.platform === 'win32' ? ['!**/native-projects.test.ts'] : []),
  ],
  setupFiles: ['<rootDir>/jest.setup.js'],
  restoreMocks: true,
};

module.exports = {
  projects: [browser, phone('android'), phone('ios')],
  // The first run after an installation compiles what a test loads while it runs.
  testTimeout: 30_000,
};
