/*
 * Draws the rewards page of the selected store as one scrolling column: coin balance, store name,
 * an optional featured block, plain rows and a footer. Its lists are worked out afresh on each
 * draw from the promotion context and the server's time, so no state is kept here. A press hands
 * the whole listed entry, lock included, to `onOpen`; opening a reward, changing the store and
 * refreshing are left to the caller.
 */
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { customerId } from '@/core/model/customer';
import { siteById } from '@/core/model/site';
import { coinBalance } from '@/core/promotions/coins';
import { type ListedReward, listedRewards, rewardsAtSite } from '@/core/promotions/rewards';
import { configured, isTruthy, themed } from '@/core/theme';
import { usePromotionContext } from '@/features/promotions/promotion-context';
import { Empty } from '@/ui/form/faces';
import { Icon } from '@/ui/icon';
import { useInView } from '@/ui/in-view';
import { colours, column, space, touchSize, type } from '@/ui/look';
import { statusBarHeight } from '@/ui/screen-edges';
import { useServerTime } from '@/ui/server-time';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { CoinCount } from './coin-count';
import { Featured } from './featured';
import { RewardRow } from './reward-row';

/**
 * Without `onChangeSite` the store's name is plain text: the touchable is disabled and loses its
 * label and arrow.
 */
type Props = { onOpen: (listed: ListedReward) => void; onChangeSite?: () => void; onRefresh: () => void };

/** The balance, the site, and its rewards with their locks as the clock runs on. */
export function HubPage({ onOpen, onChangeSite, onRefresh }: Props) {
  const context = usePromotionContext();
  const listed = listedRewards(context, useServerTime());
  // Asked of the site's rewards and not of `listed`, so whether the block stands doesn't hang on
  // what the clock has done to the list.
  const hasFeatured =
    !isTruthy('rewards_hub,hide_featured_promos') && rewardsAtSite(context).some((reward) => reward.use_banner_image);
  const featured = listed.filter(({ reward }) => hasFeatured && reward.use_banner_image);
  // Banner rewards are left out here even when the theme hides the featured block, so they then
  // appear nowhere. With two banner rewards, no others and the hide flag set, both lists are
  // empty, 0 + 0 is 0, and the page says that the store has no rewards.
  const rows = listed.filter(({ reward }) => !reward.use_banner_image);
  const siteName = siteById(context.sites, context.selectedStore)?.name ?? 'Choose a store';
  const footer = configured('points_message', '');
  // `CoinCount` is keyed by customer, so another customer gets a fresh one and not the last one's
  // state. `useInView()` stands first in its expression because a hook has to be called on every
  // draw.
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      refreshControl={<RefreshControl refreshing={false} onRefresh={onRefresh} />}
      contentContainerStyle={styles.page}
    >
      {useInView() && <StatusBarLook />}
      <View style={themed('rewards_hub,header,container', styles.header)}>
        <CoinCount key={customerId(context.user)} balance={coinBalance(context)} />
        <View style={themed('rewards_hub,title,container')}>
          <Text role="heading" style={themed('rewards_hub,title,page_title', type.display)}>
            {configured('rewards_hub,page_title', 'Rewards')}
          </Text>
        </View>
        <Touchable
          disabled={!onChangeSite}
          label={onChangeSite && `${siteName}, change store`}
          onPress={onChangeSite}
          style={styles.site}
        >
          <Text style={themed('rewards_hub,sub_title', styles.siteName)}>{siteName}</Text>
          {onChangeSite && (
            <Icon name="angle-down" size={18} color={colours.inkSoft} style={themed('rewards_hub,icon')} />
          )}
        </Touchable>
      </View>
      {hasFeatured && <Featured listed={featured} siteId={context.selectedStore} onOpen={onOpen} />}
      <View style={themed('rewards_hub,promo_list,container', styles.list)}>
        {rows.map((row) => (
          <RewardRow key={row.reward.id} {...row} siteId={context.selectedStore} onPress={() => onOpen(row)} />
        ))}
      </View>
      {featured.length + rows.length === 0 && <Empty icon="gift" text="This store has no rewards for you just now." />}
      {footer ? <Text style={themed('points_message', styles.footer)}>{footer}</Text> : null}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { ...column, maxWidth: 720, flexGrow: 1, paddingBottom: space.huge },
  header: { paddingTop: statusBarHeight + space.large, paddingHorizontal: 25 },
  site: { minHeight: touchSize, alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  siteName: { ...type.body, color: colours.inkSoft },
  list: { marginTop: space.small, paddingHorizontal: 25 },
  footer: { ...type.caption, marginTop: space.wide, marginHorizontal: 25, textAlign: 'center' },
});
