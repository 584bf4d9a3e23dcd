import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The account page, and the pages that it leads to. */
export const account: ThemePart = {
  config: {
    account: { status_bar: { style: 'light-content', background: colors.red } },
    settings: { status_bar: { style: 'dark-content', background: colors.cream } },
    account_modal: { support: true, show_section_divider: true, icon_type: 'light', switch_color: colors.red },
    referral_terms: 'https://tobbins.test/friends',
  },
  classes: {
    account_hidden: { display: 'none' },
    account_bar_title: { fontSize: 18, lineHeight: 24 },
    account_paper: { backgroundColor: colors.paper },
    account_ground: { backgroundColor: colors.red },
    account_accent: { backgroundColor: colors.lime },
    account_icon: { display: 'none' },
    account_danger: { color: colors.red },
  },
  elements: {
    account_modal: {
      back_button: { container: ['account_hidden'] },
      background: { container: ['account_ground'], overall_container: ['account_paper'] },
      signin_button: { container: ['account_accent'] },
      status: { container: ['account_paper'] },
      button_container: { container: ['account_paper'] },
      button: { icon: ['account_icon'] },
      footer: { container: ['account_paper'] },
    },
    notifications: { title_text: ['account_bar_title'] },
    personal_details: {
      title_text: ['account_bar_title'],
      default_image: { container: ['account_accent'] },
      delete_button: { text: ['account_danger'] },
    },
  },
};
