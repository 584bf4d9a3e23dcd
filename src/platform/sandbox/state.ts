import type { Position } from '@/platform/location/contract';
import { settings } from '@/platform/settings';

/** What the sandbox says of the device. */
export type SandboxDevice = {
  /** "lost" has the permission, but finds no position. */
  location: Position | 'refused' | 'lost';
  camera: 'allowed' | 'refused';
};

export const sandboxState = async (): Promise<SandboxDevice> =>
  (await fetch(new URL('/sandbox', settings.PLENWICK_API_URL))).json();
