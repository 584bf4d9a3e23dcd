import { onSandboxEvent } from '@/platform/sandbox/events';
import type { Crashes } from './contract';

export const crashes: Crashes = {
  listen: (listener) => {
    onSandboxEvent('crash', () => listener(new Error('A crash that was set off in the sandbox'), true));
    if (!__DEV__) window.addEventListener('error', ({ error }) => listener(error, false));
  },
};
