import { colors } from '../palette';
import type { ThemePart } from '../part';

/** A kiosk's own screens, and the sheets that it shares: all are read from a step away. */
export const kiosk: ThemePart = {
  config: {
    update_progress_color: colors.red,
    secondary_color_bg: colors.paper,
    kiosk: { checkout: { progress_bar_color: colors.red } },
  },
  classes: {
    kiosk_headline: { fontSize: 44, lineHeight: 54 },
    kiosk_title: { fontSize: 34, lineHeight: 42 },
    kiosk_text: { fontSize: 22, lineHeight: 30 },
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
      checkout: { order_name: { input: ['kiosk_input'] }, email: { input: ['kiosk_input'] } },
    },
  },
  assets: { store_closed: 'store-closed' },
};
