import { colors } from '../palette';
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

/** The menu is a sheet, and above it stands the brand's name. */
const welcomeHome: ThemePart = {
  config: {
    menu: { show_tab_menu: false, status_bar: { style: 'light-content', background: colors.red } },
    order_status: { show_on_all_tabs: false },
  },
  classes: {
    menu_masthead_ground: { backgroundColor: colors.red },
    // It grows with the band above the sheet, which takes 15 % of the window.
    menu_masthead: { position: 'absolute', top: '-2%', height: '21%', aspectRatio: 3.25, alignSelf: 'center' },
  },
  elements: {
    menu: { header: { background: { container: ['menu_masthead_ground'], image: ['menu_masthead'] } } },
  },
  assets: { menu_background: 'masthead' },
};

const tabbedHome = (first: 'home' | 'home_new'): ThemePart => ({
  config: {
    menu: { show_tab_menu: true, tabs: tabs(first) },
    order_status: { show_on_all_tabs: true },
  },
});

export const home = (style: HomeStyle): ThemePart =>
  style === 'welcome' ? welcomeHome : tabbedHome(style === 'tabs' ? 'home' : 'home_new');
