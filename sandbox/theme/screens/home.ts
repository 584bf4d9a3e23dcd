import type { ThemePart } from '../part';

export const homeStyles = ['welcome', 'tabs', 'dynamic'] as const;

/** A welcome screen with the menu behind it, tabs, or tabs whose first page the backend lays out. */
export type HomeStyle = (typeof homeStyles)[number];

const tabs = (first: 'home' | 'home_new') => [
  { key: first, title: 'Home', icon: 'home' },
  { key: 'product_type', title: 'Order', icon: 'utensils' },
  { key: 'rewards', title: 'Rewards', icon: 'gift' },
  { key: 'club', title: 'Club', icon: 'trophy' },
  { key: 'account', title: 'Account', icon: 'user' },
];

export const home = (style: HomeStyle): ThemePart => ({
  config: {
    menu:
      style === 'welcome'
        ? { show_tab_menu: false }
        : { show_tab_menu: true, tabs: tabs(style === 'tabs' ? 'home' : 'home_new') },
    /** A kiosk always shows the menu on the whole screen. */
    kiosk: { menu: { show_tab_menu: true } },
    order_status: { show_on_all_tabs: style !== 'welcome' },
  },
});
