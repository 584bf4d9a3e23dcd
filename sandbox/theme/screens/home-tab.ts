import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The first page of the tabbed home. */
export const homeTab: ThemePart = {
  classes: {
    home_hungry: { backgroundColor: colors.red },
    home_order: { backgroundColor: colors.lime },
    home_card: { backgroundColor: colors.paper },
    home_link: { color: colors.red },
  },
  elements: {
    home_tab: {
      order_card: { container: ['home_hungry'], button: { container: ['home_order'] } },
      store: { container: ['home_card'] },
      link_text: ['home_link'],
    },
  },
};
