import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The menu's banners, and the sheets of promotions, combos and upsells. */
export const promotions: ThemePart = {
  config: { checkout: { upsell: { animation: 'fadeIn', delay: 0, duration: 400 } } },
  assets: { upsell_background: 'welcome-background' },
  classes: {
    promotion_banner: { borderRadius: 20, backgroundColor: colors.lime },
    promotion_banner_text: { color: colors.ink },
    promotion_accent: { color: colors.red },
    promotion_add: { backgroundColor: colors.red },
    promotion_heading: { backgroundColor: colors.paper },
    promotion_round_picture: { display: 'none' },
    promotion_box: { backgroundColor: colors.cream },
  },
  elements: {
    menu: {
      header: {
        promotion: {
          container: ['promotion_banner'],
          body_text: ['promotion_banner_text'],
          see_all: { text: ['promotion_accent'] },
          add_button: { container: ['promotion_add'] },
        },
      },
    },
    redeem_modal: { item: { label: { container: ['promotion_add'] } } },
    upsell_modal: { promotion: { item: { surcharge_text: ['promotion_accent'] } } },
    deal_modal: { header_container: ['promotion_heading'], image: { container_alt: ['promotion_round_picture'] } },
    promotions_modal: {
      user: { container: ['promotion_box'] },
      code_input: { error: { container: ['promotion_box'] } },
      list: { item: { cost_text: ['promotion_accent'] } },
    },
  },
};
