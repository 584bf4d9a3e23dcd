import { colors } from '../palette';
import type { ThemePart } from '../part';

const tileTexts = { title_text: ['kiosk_text'], description_text: ['kiosk_detail'], cost_text: ['kiosk_detail'] };

/** A kiosk's own screens, and the sheets that it shares: all are read from a step away. */
export const kiosk: ThemePart = {
  config: {
    update_progress_color: colors.red,
    secondary_color_bg: colors.paper,
    // The classic checkout offers no other site or order type.
    kiosk: {
      checkout: { use_alt: false, progress_bar_color: colors.red },
      product: { resize_mode: 'contain', modifier_column: 1 },
    },
  },
  classes: {
    kiosk_headline: { fontSize: 44, lineHeight: 54 },
    kiosk_title: { fontSize: 34, lineHeight: 42 },
    kiosk_text: { fontSize: 22, lineHeight: 30 },
    kiosk_heading: { fontSize: 26, lineHeight: 34 },
    kiosk_detail: { fontSize: 18, lineHeight: 26 },
    kiosk_small: { fontSize: 16, lineHeight: 22 },
    // As wide as the whole picture is.
    kiosk_picture: { maxWidth: 333 },
    kiosk_page: { maxWidth: 880, padding: 40 },
    kiosk_round_top: { borderTopLeftRadius: 28, borderTopRightRadius: 28 },
    kiosk_circle: { width: 56, height: 56, borderRadius: 28 },
    kiosk_toast: { width: 360, height: 88 },
    kiosk_price: { width: 80 },
    kiosk_wide_tile: { minWidth: 240 },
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
      form_input: { input_text: ['kiosk_text'] },
      item_added_message: { container: ['kiosk_toast'], text: ['kiosk_heading'] },
      account_modal: { container: ['kiosk_round_top'] },
      product_modal: {
        close_button: { container: ['kiosk_circle'], image: { container: ['dish_corner_button', 'kiosk_circle'] } },
        favourite_button: { image: { container: ['dish_corner_button', 'kiosk_circle'] } },
        title_text: ['kiosk_title'],
        description_text: ['dish_soft_text', 'kiosk_text'],
        loyalty: { text: ['kiosk_detail'] },
        category_text: ['kiosk_small'],
        product_tags: { text: ['kiosk_small'] },
        image: { image: ['dish_picture', 'kiosk_picture'] },
        content: {
          title_text: ['kiosk_heading'],
          subtitle_text: ['kiosk_detail'],
          quantity: { buttons: { button: { container: ['kiosk_circle'] }, count_text: ['kiosk_heading'] } },
          variations: {
            items: {
              item: {
                ...tileTexts,
                container_variation: ['dish_size', 'kiosk_wide_tile'],
                container_variation_scrollable: ['dish_size', 'dish_size_in_strip', 'kiosk_wide_tile'],
              },
            },
          },
          modifiers: {
            header: { subtitle_text: ['kiosk_detail'] },
            items: {
              item: {
                ...tileTexts,
                cost_text: ['kiosk_detail', 'kiosk_price'],
                quantity_count_text: ['kiosk_text'],
                quantity_text: ['kiosk_text'],
                quantity_text_edited: ['kiosk_text'],
                quantity_left_button_container: ['dish_step', 'kiosk_circle'],
              },
            },
          },
        },
      },
      signup_modal: {
        create_account_text: ['kiosk_detail'],
        forgot_password_text: ['sign_in_link', 'kiosk_detail'],
        or_text: ['sign_in_small', 'kiosk_small'],
        terms_text: ['sign_in_small', 'kiosk_small'],
      },
      reward_modal: { close_button: { image: { container: ['kiosk_circle'] } } },
      upsell_modal: {
        upsell: { item: tileTexts },
        button: { link: { text: ['kiosk_detail'] } },
        promotion: {
          title: ['kiosk_heading'],
          item: { ...tileTexts, container: ['kiosk_wide_tile'] },
          selected_item: { title_text: ['kiosk_text'], modifier_text: ['kiosk_detail'] },
        },
        checkout: { title: ['kiosk_text'], description: ['kiosk_detail'] },
      },
      promotions_modal: {
        title_text: ['kiosk_title'],
        list: {
          filters: { item: { text: ['kiosk_small'] } },
          item: {
            title_text: ['kiosk_text'],
            body_text: ['kiosk_detail'],
            cost_text: ['promotion_accent', 'kiosk_text'],
          },
        },
      },
      order_notes_modal: { notes: { text_alt: ['kiosk_input'] } },
      checkout: {
        scroll_container: ['kiosk_page'],
        title: ['kiosk_headline'],
        view_menu_text: ['kiosk_heading'],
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
          link_text: ['checkout_step', 'kiosk_text'],
          large_title_text: ['kiosk_title'],
          large_cost_text: ['kiosk_title'],
        },
        loyalty_points: { title_text: ['kiosk_heading'], points_text: ['kiosk_detail'] },
        order_name: { title: ['kiosk_text'], input: ['kiosk_input'] },
        email: { title: ['kiosk_text'], sub_title: ['kiosk_small'], input: ['kiosk_input'] },
        name: { sub_title: ['kiosk_small'] },
        cancellation_policy: { title_text: ['kiosk_detail'], body_text: ['kiosk_detail'] },
      },
    },
  },
  assets: { store_closed: 'store-closed' },
};
