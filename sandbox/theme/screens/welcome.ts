import { colors, size } from '../palette';
import type { ThemePart } from '../part';

export const welcome: ThemePart = {
  config: {
    welcome: { enable_reorder: true },
    onboarding: { promotion_id: 'welcome', welcome_custom_cta: { button_text: 'Order now' } },
    US: { onboarding: { welcome_custom_cta: { button_text: 'Order ahead' } } },
  },
  classes: {
    welcome_ground: { backgroundColor: colors.red },
    welcome_title: { color: colors.cream, fontSize: size.headline, lineHeight: 40 },
    welcome_text: { color: colors.cream, fontSize: size.text, lineHeight: 24 },
    welcome_order: { backgroundColor: colors.lime },
    welcome_order_text: { color: colors.ink },
    welcome_outline: { borderColor: colors.cream, backgroundColor: 'transparent' },
  },
  elements: {
    welcome: {
      welcome_background_image: ['welcome_ground'],
      title_text: ['welcome_title'],
      body_text: ['welcome_text'],
      order_button: { container: ['welcome_order'], text: ['welcome_order_text'] },
      pay_button: { container: ['welcome_outline'], text: ['welcome_text'] },
      join_button: { container: ['welcome_outline'], text: ['welcome_text'] },
      track_order_button: { container: ['welcome_outline'], text: ['welcome_text'] },
    },
  },
  assets: {
    welcome_background: 'welcome-background',
    welcome_feature: 'hero',
  },
};
