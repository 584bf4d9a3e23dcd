import { showSandboxSheet } from '@/platform/sandbox/sheet';
import { settings } from '@/platform/settings';
import type { InAppBrowser } from './contract';

let close = () => {};

/** The backend's links name the phone app; only the sandbox's pages find back to a browser. */
export const inAppBrowser: InAppBrowser = {
  leadsBack: settings.sandbox,
  openAuth(url) {
    const sheet = showSandboxSheet<string>('Browser', url);
    close = sheet.close;
    return sheet.answer;
  },
  closeAuth: () => close(),
};
