import { configured } from '@/core/theme';

/** A tab of the home, as the theme lists it. */
export type TabRoute = {
  /** Which page it shows. */
  key: string;
  title: string;
  /** A Font Awesome 5 name. */
  icon: string;
};

export const tabRoutes = () => configured<TabRoute[]>('menu,tabs', []).filter(Boolean);
