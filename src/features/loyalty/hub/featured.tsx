/*
 * Shows the rewards it is given as a strip of cards that scrolls sideways, under a heading. It
 * doesn't pick the rewards itself: it draws a card for each one in the list and hands the whole
 * entry back through onOpen. The card width is worked out once per render and used both for the
 * cards and for where the scrolling comes to rest.
 */
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { pointsPriceAt } from '@/core/model/promotion';
import type { ListedReward } from '@/core/promotions/rewards';
import { isTruthy, themed } from '@/core/theme';
import { CoinIcon } from '@/ui/coin';
import { colours, column, radius, space, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import { type RewardProps, rewardLabel } from './reward-row';

/**
 * Used for the space between cards, the padding at the ends of the strip and the margin of the
 * heading, so the first card lines up with the heading.
 */
const gap = 25;

type Props = { listed: ListedReward[]; siteId: Id | null; onOpen: (listed: ListedReward) => void };

/** The rewards that have a banner, as a row of cards. */
export function Featured({ listed, siteId, onOpen }: Props) {
  // Both shares are below 1, which leaves part of the next card in view as a hint that the strip
  // scrolls.
  const share = isTruthy('rewards_hub,full_width_banner_img') ? 0.865 : 0.7;
  // In a window 390 wide, and with the column's limit above that, a card is 273 wide, or about 337
  // for wide banners. The limit keeps cards from growing without end in large windows.
  const width = share * Math.min(useWindowDimensions().width, column.maxWidth);
  // On iOS the strip snaps by a card and its gap, so 273 + 25 = 298. Leaving out the gap would
  // shift each stop further from its card. Elsewhere it scrolls freely.
  return (
    <View>
      <View style={themed(['rewards_hub,title,container', 'rewards_hub,featured,container'], styles.heading)}>
        <Text
          role="heading"
          style={themed(['rewards_hub,title,page_title', 'rewards_hub,featured,title'], type.heading)}
        >
          Featured
        </Text>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        snapToInterval={Platform.OS === 'ios' ? width + gap : undefined}
        contentContainerStyle={styles.row}
      >
        {listed.map((each) => (
          <Card key={each.reward.id} {...each} siteId={siteId} width={width} onPress={() => onOpen(each)} />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Apart from the width and the press, the props stay together in listed, because rewardLabel needs
 * them as a whole.
 */
function Card({ width, onPress, ...listed }: RewardProps & { width: number }) {
  const { reward, lock, siteId } = listed;
  // The price is that at the given site, and no badge is drawn where it is null.
  const coins = pointsPriceAt(reward, siteId);
  // A lock only fades the card; it can still be pressed and opens the reward. The photo falls back
  // to the reward's ordinary image, also where the banner is an empty text.
  return (
    <Touchable label={rewardLabel(listed)} onPress={onPress} style={[{ width }, lock && styles.faded]}>
      <Photo
        uri={reward.app_banner_image || reward.image}
        icon="gift"
        style={themed('rewards_hub,banner_img', styles.banner)}
      />
      <Text style={themed('rewards_hub,sub_title', type.strong)}>{plainText(reward.name)}</Text>
      <Text style={themed('rewards_hub,sub_title', type.detail)}>{plainText(reward.description)}</Text>
      {coins && (
        <View style={styles.badge}>
          <CoinIcon size={20} />
          <Text style={type.label}>{coins}</Text>
        </View>
      )}
    </Touchable>
  );
}

/**
 * The fixed banner height lets the names of neighbouring cards start at the same level. The badge
 * is placed absolutely, so it lies over the photo's corner and takes no room from the texts.
 */
const styles = StyleSheet.create({
  heading: { marginTop: space.medium, marginBottom: space.medium, marginHorizontal: gap },
  row: { gap, paddingHorizontal: gap },
  faded: { opacity: 0.5 },
  banner: {
    width: '100%',
    height: 148,
    marginBottom: space.small,
    borderRadius: radius.large,
    backgroundColor: colours.tint,
  },
  badge: {
    position: 'absolute',
    top: space.small,
    right: space.small,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    padding: space.tiny,
    paddingRight: space.small,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
});
