/** @jest-environment node */
import { readBrand } from './read';

const backend = {
  PLENWICK_API_URL: 'https://api.brand.example/v1/',
  ACCESS_TOKEN: 'a'.repeat(32),
  JWT_SALT: 'b'.repeat(32),
  CRASHLOG_KEY: 'c'.repeat(30),
  APP_BUILD_VERSION: '2.3.1',
  APPLE_ID: '1234567890',
};

test('without any setting the build is for the sandbox', () => {
  expect(readBrand({ PATH: '/bin' })).toMatchObject({ sandbox: true, PLENWICK_API_URL: 'http://localhost:4010/v1/' });
});

test('a brand carries its own values and none of the sandbox', () => {
  expect(readBrand(backend)).toMatchObject({ ...backend, sandbox: false, STRIPE_URL: '', LINK_HOST: '' });
});

test.each([
  ['one backend setting lacks', { ...backend, JWT_SALT: undefined }, 'JWT_SALT is missing'],
  ['only a service is given', { STRIPE_URL: 'https://pay.example/v1/' }, 'PLENWICK_API_URL is missing'],
  ['a key is still the example’s', { ...backend, ACCESS_TOKEN: '<token>' }, 'ACCESS_TOKEN is malformed'],
  [
    'the backend is not reached safely',
    { ...backend, PLENWICK_API_URL: 'http://api.brand.example/v1/' },
    'PLENWICK_API_URL is malformed',
  ],
  ['paths would be put after a host', { ...backend, EWAY_URL: 'https://pay.example' }, 'EWAY_URL is malformed'],
  [
    'paths would be put after a query',
    { ...backend, PLENWICK_API_URL: 'https://api.brand.example/v1/?a' },
    'PLENWICK_API_URL is malformed',
  ],
  [
    'a service is given by half',
    { ...backend, APP_WEB_CLIENT_ID: `123456789012-${'a'.repeat(32)}.apps.googleusercontent.com` },
    'APP_IOS_CLIENT_ID is missing',
  ],
])('the build stops and names what is wrong when %s', (_case, env, problem) => {
  expect(() => readBrand(env)).toThrow(problem);
});

test('an id or a key may be as long as its service makes it', () => {
  const given = {
    APPLE_ID: '412345678',
    SQUARE_APPLICATION_ID: 'sandbox-sq0idb-Aa0_-Aa0_-Aa0_-Aa0_-Aa',
    APP_IOS_CLIENT_ID: '1234567890123-a1b2c3d4.apps.googleusercontent.com',
    APP_WEB_CLIENT_ID: '12345678901.apps.googleusercontent.com',
  };
  expect(readBrand({ ...backend, ...given })).toMatchObject(given);
});

test('a backend on this machine may be reached over http', () => {
  expect(readBrand({ ...backend, PLENWICK_API_URL: 'http://localhost:9000/v1/' }).sandbox).toBe(false);
});
