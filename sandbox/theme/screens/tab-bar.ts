import { colors } from '../palette';
import type { ThemePart } from '../part';

export const tabBar: ThemePart = {
  config: { menu: { tab_bar_icon_style: 'solid' } },
  classes: {
    tab_bar: { backgroundColor: colors.paper, borderTopColor: colors.sand },
    tab: { color: colors.inkSoft },
    tab_focused: { color: colors.red },
  },
  elements: {
    tab_bar: {
      wrapper: ['tab_bar'],
      container: ['tab_bar'],
      icon: ['tab'],
      icon_focused: ['tab_focused'],
      label: ['tab'],
      label_focused: ['tab_focused'],
    },
  },
};
