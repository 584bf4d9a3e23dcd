import { colors } from '../palette';
import type { ThemePart } from '../part';

/** A kiosk's own screens, and the sheets that it shares: all are read from a step away. */
export const kiosk: ThemePart = {
  config: {
    update_progress_color: colors.red,
    secondary_color_bg: colors.paper,
    // The classic checkout offers no other site or order type.
    kiosk: { checkout: { use_alt: false, progress_bar_color: colors.red } },
  },
  classes: {
    kiosk_headline: { fontSize: 44, lineHeight: 54 },
    kiosk_title: { fontSize: 34, lineHeight: 42 },
    kiosk_text: { fontSize: 22, lineHeight: 30 },
    kiosk_detail: { fontSize: 18, lineHeight: 26 },
    /** Low on the screen, where everybody reaches it. */
    kiosk_page: { maxWidth: 880, padding: 40, flexGrow: 0, marginTop: 'auto' },
    kiosk_roomy: { paddingVertical: 20 },
    kiosk_input: { minHeight: 68, fontSize: 24 },
    kiosk_second_button: { paddingVertical: 12, paddingHorizontal: 48 },
  },
  elements: {
    process_payment: { content: { text: ['kiosk_headline'] } },
    order_confirmed: { content: { text: ['kiosk_headline'] } },
    kiosk: {
      content_modal: { title_text: ['sheet_title', 'kiosk_title'], body_text: ['sheet_text', 'kiosk_text'] },
      alert_modal: {
        title: { text: ['kiosk_title'] },
        body: { text: ['sheet_text', 'kiosk_text'] },
        cancel_button: { text: ['kiosk_text', 'kiosk_second_button'] },
      },
      order_notes_modal: { notes: { text_alt: ['kiosk_input'] } },
      checkout: {
        scroll_container: ['kiosk_page'],
        title: ['kiosk_headline'],
        alt_title: ['kiosk_title'],
        action_button: { text: ['checkout_link', 'kiosk_text'] },
        add_code: { text: ['kiosk_text'] },
        add_promotion: { text: ['kiosk_text'] },
        order_item: {
          outer_container: ['kiosk_roomy'],
          quantity: { text: ['kiosk_text'] },
          product_title: ['kiosk_text'],
          product_amount: ['kiosk_text'],
          modifier_title: ['kiosk_detail'],
        },
        totals_section: {
          title_text: ['kiosk_text'],
          cost_text: ['kiosk_text'],
          link_text: ['kiosk_text'],
          large_title_text: ['kiosk_title'],
          large_cost_text: ['kiosk_title'],
        },
        order_name: { title: ['kiosk_text'], input: ['kiosk_input'] },
        email: { title: ['kiosk_text'], input: ['kiosk_input'] },
      },
    },
  },
  assets: { store_closed: 'store-closed' },
};
