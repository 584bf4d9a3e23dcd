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
  country: typeof navigator === 'undefined' ? '' : (new Intl.Locale(navigator.language).region ?? ''),
};
