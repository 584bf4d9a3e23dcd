import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The order as a receipt. */
export const checkout: ThemePart = {
  config: {
    uber_terms: 'https://www.uber.com/legal/terms',
    uber_privacy: 'https://www.uber.com/legal/privacy',
    checkout: {
      use_alt_actions: true,
      enable_swipe_to_delete: true,
      // The notes have their place above the rows.
      hide_order_notes: true,
      status_bar: { style: 'light-content', background: colors.ink },
    },
  },
  classes: {
    checkout_card: { backgroundColor: colors.paper, borderColor: colors.sand },
    checkout_link: { color: colors.red, fontSize: 14 },
    checkout_step: { color: colors.red },
    checkout_quiet_link: { color: colors.inkSoft },
  },
  elements: {
    checkout: {
      container: ['ground'],
      alt_container: ['checkout_card'],
      action_button: { text: ['checkout_link'] },
      view_menu_text: ['checkout_step'],
      totals_section: { link_text: ['checkout_step'] },
      order_item: { remove: { text: ['checkout_quiet_link'] } },
    },
  },
};
