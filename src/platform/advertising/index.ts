import {
  getTrackingPermissionsAsync,
  isAvailable,
  PermissionStatus,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';
import { AEMReporterIOS, AppEventsLogger, Settings } from 'react-native-fbsdk-next';
import { settings } from '@/platform/settings';
import type { Advertising } from './contract';

export const advertising: Advertising = {
  mayTrack: async () => {
    if (!isAvailable()) return true;
    const { status } = await getTrackingPermissionsAsync();
    if (status === PermissionStatus.GRANTED) return true;
    return (await requestTrackingPermissionsAsync()).status === PermissionStatus.GRANTED;
  },
  startFacebook: ({ track }) => {
    if (track) Settings.setAdvertiserTrackingEnabled(true);
    Settings.initializeSDK();
  },
  logPurchase: (value, currency, parameters) => {
    if (!settings.FACEBOOK_APP_ID) return;
    AppEventsLogger.logPurchase(value, currency, parameters);
    AEMReporterIOS.logAEMEvent('fb_mobile_purchase', value, currency, parameters);
  },
};
