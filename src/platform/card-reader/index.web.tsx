import { settings } from '@/platform/settings';
import type { AskReaderPermissions, CardReaderProviderProps } from './contract';

/** A browser has no card reader. */
export const CardReaderProvider = ({ children }: CardReaderProviderProps) => children;

export const askReaderPermissions: AskReaderPermissions = async () => (settings.sandbox ? 'granted' : 'no-location');
