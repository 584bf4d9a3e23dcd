import * as Sentry from '@sentry/react-native';
import type { Reports } from './contract';

jest.mock('@/platform/settings', () => ({ settings: { CRASH_REPORT_DSN: 'https://reports.test/1' } }));
jest.mock('@react-native-firebase/crashlytics', () => ({}));
jest.mock('@sentry/react-native', () => ({ init: jest.fn() }));

const { reports }: { reports: Reports } = jest.requireActual('./index.ts');

test.each([
  ['https://api.test/v1/company/1/sites.json', true],
  ['https://api.test/v1/company/1/customer.json?site_id=3&firebase_id=f-ada', false],
  ['https://maps.googleapis.com/maps/api/geocode/json?key=secret', false],
])('that %s was asked for may be reported: %s', (url, expected) => {
  reports.start();
  const options = jest.mocked(Sentry.init).mock.lastCall?.[0];
  const request = { data: { url } };
  expect(options?.beforeBreadcrumb?.(request)).toBe(expected ? request : null);
  const spans = expected ? [request] : [];
  expect(options?.beforeSendTransaction?.({ spans: [request] } as never, {})).toEqual({ spans });
});
