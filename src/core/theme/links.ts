import { openWherePossible } from '@/platform/links/open';
import { configured } from '.';

/** Opens the address that the theme keeps under a key, where it has one. */
export function openThemeLink(key: string) {
  const url = configured(key, '');
  if (url) void openWherePossible(url);
}

export const openAppTerms = () => openThemeLink('app_terms');
