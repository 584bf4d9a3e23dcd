import { device } from '@/platform/device';
import type { Region } from './lookups';

/** Read once; only the US has variants of its own. */
export const region: Region = device.country === 'US' ? 'US' : 'AU';
