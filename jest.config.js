module.exports = {
  preset: 'jest-expo/web',
  moduleNameMapper: {
    // As the bundler does for browsers, also inside libraries.
    '^react-native$': 'react-native-web',
    '^@/(.*)$': '<rootDir>/src/$1',
    '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
  },
  testMatch: ['<rootDir>/{src,sandbox,scripts,integration}/**/*.test.{ts,tsx}'],
  setupFiles: ['<rootDir>/jest.setup.js'],
  restoreMocks: true,
  // The first run after an installation compiles what a test loads while it runs.
  testTimeout: 30_000,
};
