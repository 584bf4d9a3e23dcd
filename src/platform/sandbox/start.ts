import { settings } from '@/platform/settings';

/**
 * What the app is taken to have been started by: an opened link, or a tapped notification's data as JSON.
 * In the sandbox the page's address names it: `/?link=…` or `/?message=…`.
 */
export const startedBy = (kind: 'link' | 'message') =>
  settings.sandbox && typeof window !== 'undefined' ? new URLSearchParams(window.location.search).get(kind) : null;
