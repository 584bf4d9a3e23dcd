import { colors, space } from '../palette';
import type { ThemePart } from '../part';

/** Onboarding, signing in, and the sheets that follow it. */
export const signIn: ThemePart = {
  config: { app_terms: 'https://tobbins.test/terms' },
  classes: {
    sign_in_logo: { display: 'flex', width: 118, height: 30, marginBottom: space.small },
    sign_in_link: { color: colors.red },
    sign_in_small: { color: colors.inkSoft },
    sign_in_rule: { backgroundColor: colors.sand },
  },
  elements: {
    signup_modal: {
      header_image: ['sign_in_logo'],
      forgot_password_text: ['sign_in_link'],
      terms_text: ['sign_in_small'],
      or_text: ['sign_in_small'],
      or_horizontal_line: ['sign_in_rule'],
    },
  },
};
