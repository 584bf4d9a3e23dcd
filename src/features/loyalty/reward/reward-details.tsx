/*
 * Lays out one reward as a scrolling body: its image, name, description, price rows and
 * instructions. Prices come from the reward's terms at `siteId`, so the same reward can cost coins
 * at one store and be free at another. A single scroll offset, updated by each scroll event,
 * drives the banner's stretch without a redraw of the component. A low window gets no image at
 * all.
 */
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { type Promotion, pointsPriceAt, termsAt } from '@/core/model/promotion';
import { themed } from '@/core/theme';
import { CoinIcon } from '@/ui/coin';
import { colours, radius, space, type } from '@/ui/look';
import { useLowWindow, useSmallWindow } from '@/ui/low-window';
import { Photo } from '@/ui/photo';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { FreeLabel, moneyText } from './price';

/** What a reward is and what it costs. A banner stretches while it is pulled down. */
export function RewardDetails({ reward, siteId }: { reward: Promotion; siteId: Id | null }) {
  // Kept in state so that one `Animated.Value` lives through every redraw.
  const [offset] = useState(() => new Animated.Value(0));
  // Maps the pull onto a range: an offset of 0 gives `atRest`, -800 gives `furthest`, and clamping
  // holds both ends, so scrolling down leaves the banner as it is. Pulled by 400, it is moved by
  // -200 and scaled to 2.25.
  const pulled = (furthest: number, atRest: number) =>
    offset.interpolate({ inputRange: [-800, 0], outputRange: [furthest, atRest], extrapolate: 'clamp' });
  // What it is and what it costs come first where there is little room.
  const isLow = useLowWindow();
  // Changes only the image: a banner is capped at a height of 200, and a picture shrinks from 192
  // to 100.
  const isSmall = useSmallWindow();
  // Falsy unless the flag is exactly `true` and a banner image is given; `reward.image` is then
  // shown instead. `bounces` follows it too, because the stretch needs a body that can be pulled
  // past its top.
  const banner = reward.use_banner_image === true && reward.app_banner_image;
  const coins = pointsPriceAt(reward, siteId);
  // A percentage comes through here as well, as "50% off". An amount of zero or less gives
  // undefined, and so no row.
  const money = moneyText(reward, siteId);
  // Without terms at this site both prices are undefined. The "Free" label needs both amounts to
  // be missing or zero, so a price in either coins or money keeps it away.
  const { price, loyalty_price } = termsAt(reward, siteId) ?? {};
  return (
    <Sheet.Body
      bounces={Boolean(banner)}
      onScroll={({ nativeEvent }) => offset.setValue(nativeEvent.contentOffset.y)}
      contentContainerStyle={styles.content}
    >
      {isLow ? null : banner ? (
        <Animated.View
          style={[
            isSmall && styles.smallBanner,
            { transform: [{ translateY: pulled(-400, 0) }, { scale: pulled(3.5, 1) }] },
          ]}
        >
          <Photo uri={banner} icon="gift" contentFit="fill" style={styles.banner} />
        </Animated.View>
      ) : (
        <Photo
          uri={reward.image}
          icon="gift"
          style={themed('rewards_modal,reward_image', isSmall ? styles.smallPicture : styles.picture)}
        />
      )}
      <Sheet.Title style={[styles.name, isLow && styles.belowClose]}>{plainText(reward.name)}</Sheet.Title>
      <Text style={styles.description}>{plainText(reward.description)}</Text>
      {coins && (
        <View role="img" aria-label={`${coins} coins`} style={styles.row}>
          <CoinIcon size={40} />
          <Text style={type.title}>{coins}</Text>
        </View>
      )}
      {money && (
        <View style={styles.row}>
          <Text style={type.title}>{money}</Text>
        </View>
      )}
      {!readAmount(loyalty_price) && !readAmount(price) && (
        <View style={styles.row}>
          <FreeLabel text="Free" theme="rewards_modal,label,container" />
        </View>
      )}
      {reward.instructions ? <Text style={styles.instructions}>{plainText(reward.instructions)}</Text> : null}
    </Sheet.Body>
  );
}

/**
 * `as const` keeps 'center' a literal; widened to a string, it wouldn't fit the type of
 * `textAlign`.
 */
const muted = { ...type.body, marginHorizontal: 25, textAlign: 'center', color: colours.inkSoft } as const;

const round = { alignSelf: 'center', borderRadius: radius.round, backgroundColor: colours.tint } as const;

/**
 * `belowClose` overrides the top margin of `name` where no image keeps the title clear of the
 * close button. In `instructions`, `type.detail` is spread after `muted`, so it wins wherever both
 * set a property.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: space.wide },
  banner: { width: '100%', aspectRatio: 16 / 9 },
  // Small phones show all but a hair of it; in a wide window its top and its foot are cut off.
  smallBanner: { maxHeight: 200, justifyContent: 'center', overflow: 'hidden' },
  picture: { ...round, width: 192, height: 192, marginTop: isNotchedPhone ? 132 : 92 },
  // Level with the close button.
  smallPicture: { ...round, width: 100, height: 100, marginTop: 35 },
  name: { ...type.title, marginTop: space.wide },
  belowClose: { marginTop: 68 },
  description: { ...muted, marginTop: space.small, marginBottom: space.small },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    borderBottomWidth: 1,
    borderBottomColor: colours.line,
  },
  instructions: { ...muted, ...type.detail, marginTop: space.large },
});
