import {
  getTrackingPermissionsAsync,
  isAvailable,
  PermissionStatus,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';
import { Settings } from 'react-native-fbsdk-next';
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
};
