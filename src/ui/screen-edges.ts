import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

/** On iOS screens reach beneath the system's bars; elsewhere the app's window (`ui/window`) ends at them. */
const insets = (Platform.OS === 'ios' && initialWindowMetrics?.insets) || { top: 0, bottom: 0 };

/** The height of the status bar above a screen's content. */
export const statusBarHeight = insets.top;

/** What the device keeps for itself at a screen's lower edge. */
export const homeBarHeight = insets.bottom;

/** An iPhone whose screen has a notch or an island; those without have a status bar of 20. */
export const isNotchedPhone = Platform.OS === 'ios' && !Platform.isPad && insets.top > 20;
