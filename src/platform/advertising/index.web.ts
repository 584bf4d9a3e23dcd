import type { Advertising } from './contract';

export const advertising: Advertising = {
  mayTrack: async () => false,
  startFacebook: () => {},
  logEvent: () => {},
  logPurchase: () => {},
};
