import { colors } from '../palette';
import type { ThemePart } from '../part';

/** The rewards, the sheets that wait for the staff at the counter, and the club. */
export const rewards: ThemePart = {
  classes: {
    rewards_free: { backgroundColor: colors.lime, color: colors.ink },
    rewards_redeem: { backgroundColor: colors.red, borderColor: colors.red },
    counter_ring: { backgroundColor: colors.red },
    club_title: { color: colors.red },
    club_no_outline: { color: 'transparent' },
    club_arrow: { backgroundColor: colors.lime },
    club_tier: { backgroundColor: colors.red },
  },
  elements: {
    rewards_hub: { promo_list: { label: { container: ['rewards_free'], text: ['rewards_free'] } } },
    rewards_modal: { redeem_button: { container: ['rewards_redeem'] } },
    counter_modal: { ring: ['counter_ring'] },
    club_tab: {
      title: { text: ['club_title'], outline: ['club_no_outline'] },
      tier_bar: { fill: ['club_tier'] },
      arrow: { container: ['club_arrow'] },
    },
  },
};
