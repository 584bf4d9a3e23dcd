import { ids } from '../../menu';
import { colors } from '../palette';
import type { ThemePart } from '../part';

/** Past orders, and the ways of having them again. */
export const orderHistory: ThemePart = {
  config: {
    order_history: {
      enable_reorder: true,
      enable_quick_reordering: true,
      confirm_before_payment: true,
      switch_color: colors.red,
      loading_color: colors.red,
      status_bar: { style: 'dark-content', background: colors.cream },
    },
    reorder_unavailable_rules: [
      { product_id: ids.eggsOnToast, message: "We're out of {item_name}, so this is left out" },
    ],
    reorder_unavailable_message: "Sorry, we're out of {item_name} today",
  },
  classes: {
    history_bar: { backgroundColor: colors.cream },
    history_card: { backgroundColor: colors.paper },
    history_button: { display: 'flex', backgroundColor: colors.red },
    history_soft_text: { color: colors.inkSoft },
    history_coins: { backgroundColor: colors.lime },
  },
  elements: {
    order_history: {
      nav_container: ['history_bar'],
      order_item: {
        container: ['history_card'],
        subtitle_text: ['history_soft_text'],
        reorder_button: { container: ['history_button'] },
      },
      reorder_header: { body_text: ['history_soft_text'] },
      order: { container: ['history_card'] },
    },
    order_history_item: { order: { container: ['history_card'] }, coins: { container: ['history_coins'] } },
  },
};
