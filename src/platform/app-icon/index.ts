import { getAppIconName, setAlternateAppIcon, supportsAlternateIcons } from 'expo-alternate-app-icons';
import { Platform } from 'react-native';
import { settings } from '@/platform/settings';
import type { AppIcon } from './contract';
import { statusIcons } from './shipped';

const icons = statusIcons(settings);

export const appIcon: AppIcon = {
  canChange: Platform.OS === 'ios',
  getIconName: () => icons.find(({ name }) => name === getAppIconName())?.key ?? null,
  setAppIcon(key) {
    const name = icons.find((icon) => icon.key === key)?.name ?? null;
    if (!supportsAlternateIcons || name === getAppIconName()) return;
    setAlternateAppIcon(name).catch((cause) => console.warn("The app's icon could not be changed", cause));
  },
};
