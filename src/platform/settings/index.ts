import Constants from 'expo-constants';
import type { Brand } from './read';

/** What this build was made for; fixed when it was bundled. */
export const settings = Constants.expoConfig?.extra?.brand as Brand;
