import { Platform } from 'react-native';

/** Phones move a view beside the app's own work; a browser has no driver for that. */
export const useNativeDriver = Platform.OS !== 'web';
