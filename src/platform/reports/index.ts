import { getCrashlytics, recordError } from '@react-native-firebase/crashlytics';
import * as Sentry from '@sentry/react-native';
import { namesPlacesRequest } from '@/platform/places';
import { settings } from '@/platform/settings';
import type { Reports } from './contract';

/** The id alone opens a customer's account at the backend, which takes it in the address. */
const namesSecret = (url: unknown) => namesPlacesRequest(url) || /[?&]firebase_id=/.test(String(url));

const asError = (cause: unknown) => (cause instanceof Error ? cause : new Error(String(cause)));

export const reports: Reports = {
  start: () => {
    if (!settings.CRASH_REPORT_DSN) return;
    Sentry.init({
      dsn: settings.CRASH_REPORT_DSN,
      debug: true,
      environment: 'production',
      tracesSampleRate: 1,
      attachStacktrace: true,
      beforeBreadcrumb: (crumb) => (namesSecret(crumb.data?.url) ? null : crumb),
      beforeSendTransaction: (event) => ({
        ...event,
        spans: event.spans?.filter(({ data }) => !namesSecret(data.url)),
      }),
    });
  },
  message: (text, level) => void Sentry.captureMessage(text, level),
  exception: (error, context) => {
    Sentry.captureException(error, context);
    recordError(getCrashlytics(), asError(error));
  },
  breadcrumb: (crumb) => Sentry.addBreadcrumb(crumb),
  tag: (key, value) => Sentry.setTag(key, value),
  user: (user) => Sentry.setUser(user),
};
