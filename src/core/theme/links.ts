import { openWherePossible } from '@/platform/links/open';
import { configured } from '.';

/** Opens the address that the theme keeps under a key. Without one there is nothing to open, nor a link to draw. */
export function themeLink(key: string): (() => void) | undefined {
  const url = configured(key, '');
  return url ? () => void openWherePossible(url) : undefined;
}
