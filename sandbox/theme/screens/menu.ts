import { colors, size } from '../palette';
import type { ThemePart } from '../part';

/** Card pictures are drawn 4 to 3, the strips over the categories as wide as their frames. */
const wholePicture = { height: 'auto', aspectRatio: 4 / 3 } as const;
const wholeStrip = { height: 'auto', aspectRatio: 3.3 } as const;

const kioskBarHeight = 96;
const kioskTabsHeight = 76;

export const menu: ThemePart = {
  config: {
    menu: {
      menu_reorder: true,
      enable_category_tabs: true,
      refresh_icon_color: colors.red,
      status_bar: { style: 'dark-content', background: colors.cream },
    },
    kiosk: {
      menu: {
        // A kiosk always shows the menu on the whole screen.
        show_tab_menu: true,
        status_bar: { style: 'dark-content', background: colors.cream },
        menu_reorder: false,
        inactivity_timer: 60_000,
        force_timeout_timer: 20_000,
        header: { static_tabs: true },
      },
      category: { columns: 3, product_margin: 24, header_height: 0 },
      // A hint is shown once, which at a kiosk is to its first customer alone.
      tutorial: { hide_cart_button: true },
    },
  },
  classes: {
    menu_header_veil: { backgroundColor: '#F8F2E8', shadowOpacity: 0.06 },
    toast_ground: { justifyContent: 'flex-start', paddingTop: 54, backgroundColor: 'transparent' },
    menu_toggle: { backgroundColor: colors.paper },
    menu_toggle_text: { color: colors.ink },
    menu_round_button: { backgroundColor: colors.paper },
    menu_cart_count: { backgroundColor: colors.red },

    menu_tab: { height: 40, borderRadius: 20, backgroundColor: colors.paper },
    menu_tab_selected: { backgroundColor: colors.ink },
    menu_tab_first: { marginLeft: 15 },
    menu_tab_last: { marginRight: 15 },
    menu_tab_text: { color: colors.ink, fontSize: 15 },
    menu_tab_text_selected: { color: colors.cream },

    menu_category_strip: { borderRadius: 20, ...wholeStrip },
    menu_category_title: { color: colors.ink, fontSize: size.title, lineHeight: 30, letterSpacing: -0.4 },
    menu_soft_text: { color: colors.inkSoft },
    menu_hours: { backgroundColor: colors.lime, borderRadius: 14 },
    menu_hours_text: { color: colors.ink },

    menu_card: { backgroundColor: colors.paper, borderRadius: 20, overflow: 'hidden', boxShadow: 'none' },
    menu_card_picture_frame: { padding: 0 },
    menu_card_picture: wholePicture,
    menu_card_title: { color: colors.ink, fontSize: size.text, lineHeight: 20 },
    menu_card_price: { color: colors.red, fontSize: size.text },
    menu_card_badge: { backgroundColor: colors.sand },
    menu_group_heading: { backgroundColor: colors.paper },
    menu_card_bowl_frame: { width: 200 },
    menu_card_bowl_details: { justifyContent: 'center', padding: 24 },

    // A kiosk is read from an arm's length.
    menu_kiosk_tab: { height: 52, borderRadius: 26, paddingHorizontal: 24 },
    // Its tabs and its account button stand at the foot, within reach from a wheelchair.
    menu_kiosk_tabs: { bottom: kioskBarHeight, justifyContent: 'flex-end' },
    menu_kiosk_list: { marginBottom: kioskBarHeight + kioskTabsHeight },
    menu_kiosk_account: {
      top: 'auto',
      bottom: 12,
      left: '50%',
      marginLeft: -72,
      width: 72,
      height: 72,
      borderRadius: 36,
      backgroundColor: colors.sand,
      boxShadow: 'none',
    },
    menu_kiosk_sign: { fontSize: 28 },
    menu_kiosk_edge: { marginHorizontal: 24 },
    menu_kiosk_title: { fontSize: 34, lineHeight: 42 },
    menu_kiosk_name: { fontSize: 22, lineHeight: 28 },
    menu_kiosk_text: { fontSize: 18, lineHeight: 24 },
    menu_kiosk_details: { padding: 20 },
    menu_kiosk_member: { width: 120, height: 120 },
  },
  elements: {
    item_added_message: { background: ['toast_ground'] },
    kiosk: {
      menu: {
        container: ['ground', 'menu_kiosk_list'],
        header: {
          account_button: { container: ['menu_kiosk_account'], icon: ['menu_kiosk_sign'] },
          loyalty: { items_text: ['menu_kiosk_text'], message_text: ['menu_kiosk_text'] },
          loyalty_signed_out: { text: ['menu_kiosk_text'] },
          category_button: {
            list_container: ['menu_kiosk_tabs'],
            container: ['menu_tab', 'menu_kiosk_tab'],
            text: ['menu_tab_text', 'menu_kiosk_text'],
          },
        },
        category: {
          image: { container: ['menu_category_strip', 'menu_kiosk_edge'] },
          header: {
            container: ['menu_kiosk_edge'],
            title_text: ['menu_category_title', 'menu_kiosk_title'],
            description_text: ['menu_soft_text', 'menu_kiosk_text'],
            restriction: {
              container: ['menu_hours', 'menu_kiosk_edge'],
              text: ['menu_hours_text', 'menu_kiosk_text'],
            },
          },
        },
        product: {
          details: {
            container: ['menu_kiosk_details'],
            title_text: ['menu_card_title', 'menu_kiosk_name'],
            description_text: ['menu_soft_text', 'menu_kiosk_text'],
            cost_text: ['menu_card_price', 'menu_kiosk_name'],
          },
        },
      },
      product_group_modal: {
        title_text: ['menu_category_title', 'menu_kiosk_title'],
        description_text: ['menu_soft_text', 'menu_kiosk_text'],
        items: {
          item: {
            image: ['menu_kiosk_member'],
            title_text: ['menu_card_title', 'menu_kiosk_name'],
            description_text: ['menu_soft_text', 'menu_kiosk_text'],
            cost_text: ['menu_card_price', 'menu_kiosk_name'],
          },
        },
      },
    },
    menu: {
      container: ['ground'],
      header: {
        overlay: { container: ['menu_header_veil'] },
        order_type_toggle: { container: ['menu_toggle'], text: ['menu_toggle_text'], icon: ['menu_toggle_text'] },
        account_button: { container: ['menu_round_button'] },
        cart_button: { container: ['menu_round_button'], count: { container: ['menu_cart_count'] } },
        category_button: {
          container: ['menu_tab'],
          container_selected: ['menu_tab_selected'],
          container_first_item: ['menu_tab_first'],
          container_last_item: ['menu_tab_last'],
          text: ['menu_tab_text'],
          text_selected: ['menu_tab_text_selected'],
        },
      },
      category: {
        image: { container: ['menu_category_strip'] },
        header: {
          title_text: ['menu_category_title'],
          description_text: ['menu_soft_text'],
          restriction: { container: ['menu_hours'], text: ['menu_hours_text'], icon: ['menu_hours_text'] },
        },
      },
      product: {
        container: ['menu_card'],
        image: {
          container: ['menu_card_picture_frame'],
          container_byob: ['menu_card_bowl_frame'],
          image: ['menu_card_picture'],
        },
        details: {
          title_text: ['menu_card_title'],
          description_text: ['menu_soft_text'],
          cost_text: ['menu_card_price'],
          container_byob: ['menu_card_bowl_details'],
        },
        stock_badge: { container: ['menu_card_badge'] },
      },
      product_list: { container: ['ground'], title_text: ['menu_category_title'] },
    },
    product_group_modal: {
      header_container: ['menu_group_heading'],
      title_text: ['menu_category_title'],
      description_text: ['menu_soft_text'],
      items: {
        item: {
          title_text: ['menu_card_title'],
          description_text: ['menu_soft_text'],
          cost_text: ['menu_card_price'],
        },
      },
    },
  },
};
