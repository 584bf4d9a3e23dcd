import {
  getTrackingPermissionsAsync,
  isAvailable,
  PermissionStatus,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';
import { facebook } from '@/platform/facebook';
import type { Advertising } from './contract';

export const advertising: Advertising = {
  mayTrack: async () => {
    if (!isAvailable()) return true;
    const { status } = await getTrackingPermissionsAsync();
    if (status === PermissionStatus.GRANTED) return true;
    return (await requestTrackingPermissionsAsync()).status === PermissionStatus.GRANTED;
  },
  startFacebook: facebook.start,
  logEvent: facebook.logEvent,
  logPurchase: facebook.logPurchase,
};
