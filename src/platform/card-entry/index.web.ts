import { sandboxAddress, showSandboxSheet } from '@/platform/sandbox/sheet';
import { settings } from '@/platform/settings';
import type { CardEntry } from './contract';

/** In a browser only the sandbox has one. */
export const cardEntry: CardEntry = {
  available: settings.sandbox,
  open: (button) => showSandboxSheet<string>('Card entry', sandboxAddress('/square/entry', { button })).answer,
};
