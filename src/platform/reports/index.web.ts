import type { Reports } from './contract';

/** A browser's reports end in its console. */
export const reports: Reports = {
  start: () => {},
  message: () => {},
  exception: (error, context) => console.error('Reported', error, context ?? ''),
  breadcrumb: () => {},
  tag: () => {},
  user: () => {},
};
