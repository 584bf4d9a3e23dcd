import { configured } from '@/core/theme';

/** A tab of the home, as the theme lists it. */
export type TabRoute = {
  /** Which page it shows. */
  key: string;
  title: string;
  /** A Font Awesome 5 name. */
  icon: string;
};

export function tabRoutes(): TabRoute[] {
  const tabs = configured<unknown>('menu,tabs', []);
  return Array.isArray(tabs) ? tabs.filter(Boolean) : [];
}
