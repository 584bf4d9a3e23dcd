import Constants from 'expo-constants';
import type { Device } from './contract';

/** From this width on, a tablet. */
const tabletWidth = 600;

export const device: Device = {
  appName: Constants.expoConfig?.name ?? '',
  appVersion: Constants.expoConfig?.version ?? '',
  platform: 'web',
  osVersion: '',
  modelId: 'browser',
  brand: 'browser',
  manufacturer: 'browser',
  isTablet: typeof window !== 'undefined' && Math.min(window.innerWidth, window.innerHeight) >= tabletWidth,
  // Not by Intl.Locale, which throws for the names that some browsers give a language.
  country: /^(?:[a-z]{2,4}-)+?([a-z]{2})\b/i.exec(globalThis.navigator?.language ?? '')?.[1]?.toUpperCase() ?? '',
};
