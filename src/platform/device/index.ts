import * as Application from 'expo-application';
import * as ExpoDevice from 'expo-device';
import { getLocales } from 'expo-localization';
import { Platform } from 'react-native';
import type { Device } from './contract';

export const device: Device = {
  appName: Application.applicationName ?? '',
  appVersion: Application.nativeApplicationVersion ?? '',
  platform: Platform.OS,
  osVersion: String(Platform.Version),
  modelId: ExpoDevice.modelId ?? ExpoDevice.modelName ?? '',
  brand: ExpoDevice.brand ?? '',
  manufacturer: ExpoDevice.manufacturer ?? '',
  isTablet: ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET,
  country: getLocales()[0]?.regionCode ?? '',
};
