import { colors } from '../palette';
import type { ThemePart } from '../part';

/** What every screen shares: the ground, and the pictures that carry the brand. */
export const branding: ThemePart = {
  config: {
    currency_symbol: '$',
    haptic_feedback_enabled: true,
    branding_images: { menu: false, menu_background: true },
    launch_screens: {
      keys: [
        { id: 1, key: 'red' },
        { id: 2, key: 'green' },
        { id: 3, key: 'gold' },
        { id: 4, key: 'black' },
      ],
    },
  },
  classes: {
    ground: { backgroundColor: colors.cream },
  },
  elements: {
    container_bg: ['ground'],
  },
  assets: {
    menu_background: 'menu-background',
    welcome_credits_icon: 'coin',
    signin_image: 'logo',
  },
};
