import { reports } from './reports';
import type { Breadcrumb, ReportLevel } from './reports/contract';
import { sessionRecording } from './session-recording';

/** Writes to the console, the crash reports and the session recording in one fixed form. */
export const SentryLoggingService = {
  captureMessage(tag: string, text: string, level: ReportLevel = 'info') {
    const line = `${tag}: ${text}`;
    console.log(line);
    reports.message(line, level);
  },
  captureException(error: unknown, context?: Record<string, unknown>) {
    console.error('captureException', error, context ?? {});
    reports.exception(error, context);
  },
  addBreadcrumb: (crumb: Breadcrumb) => reports.breadcrumb(crumb),
  setTag: (key: string, value: Parameters<typeof reports.tag>[1]) => reports.tag(key, value),
  /** Throws without a value. */
  setClarityTagging: (key: string, value: NonNullable<unknown>) => sessionRecording.setTag(key, value.toString()),
  setUser: (user: Record<string, unknown> | null) => reports.user(user),
};
