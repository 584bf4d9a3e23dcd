import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

const insets = initialWindowMetrics?.insets ?? { top: 0, right: 0, bottom: 0, left: 0 };

/** The height of the device's status bar. */
export const statusBarHeight = insets.top;

/** What the device keeps for itself at the lower edge. */
export const homeBarHeight = insets.bottom;

/** An iPhone whose screen has a notch or an island; those without have a status bar of 20. */
export const isNotchedPhone = Platform.OS === 'ios' && !Platform.isPad && insets.top > 20;
