import { Watched } from '@/core/lifetime/watched';
import type { QrLandingProps } from './scenes';

/** Where a tapped message leads, and the JSON text of its targets. */
export type OpenedMessage = { route: string; props?: string };

/**
 * What opened the app and is still to be followed. It outlasts a start that fails; whoever follows it takes it out,
 * so that no later start follows it again.
 */
export const opening = {
  alreadyCheckedInitialLink: false,
  /** Of a link that arrived while the app ran. */
  deepLink: null as QrLandingProps | null,
  message: new Watched<OpenedMessage | null>(null),
};
