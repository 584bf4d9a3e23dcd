import { sandboxAddress } from '@/platform/sandbox/sheet';
import { settings } from '@/platform/settings';
import type { AppIcon } from './contract';

let shown: string | null = null;
let link: HTMLLinkElement | undefined;

/** The sample brand's icons show on the browser's tab. */
export const appIcon: AppIcon = {
  canChange: true,
  getIconName: () => shown,
  setAppIcon(key) {
    shown = key;
    if (!settings.sandbox) return;
    link ??= document.head.appendChild(Object.assign(document.createElement('link'), { rel: 'icon' }));
    link.href = sandboxAddress(`/pictures/${key}.png`);
  },
};
