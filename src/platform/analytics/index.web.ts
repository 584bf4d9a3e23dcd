import type { Analytics } from './contract';

/** Only phones report. */
export const analytics: Analytics = { log: () => {}, setUserProperty: () => {} };
