/*
 * Draws one reward as a pressable row of picture, texts and prices, and words the label a screen
 * reader gets for it. Row and label ask the same price functions with the same reward and site, so
 * what is seen and what is spoken agree. A lock changes only the looks and the label: the row can
 * still be pressed, and the caller decides what follows.
 */
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { pointsPriceAt } from '@/core/model/promotion';
import { isFree, type ListedReward } from '@/core/promotions/rewards';
import { themed, themeImage } from '@/core/theme';
import { FreeLabel, moneyText } from '@/features/loyalty/reward/price';
import { CoinIcon } from '@/ui/coin';
import { Icon } from '@/ui/icon';
import { colours, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * Prices are asked for per site, so the site has to travel with the reward; it is null while no
 * store is selected.
 */
export type RewardProps = ListedReward & { siteId: Id | null; onPress: () => void };

/** What a screen reader says of a row or a card. */
export function rewardLabel({ reward, lock, siteId }: Omit<RewardProps, 'onPress'>) {
  const coins = pointsPriceAt(reward, siteId);
  // A price that doesn't apply leaves a falsy entry, which `filter(Boolean)` drops before the
  // joining. A locked reward named Coffee that costs 200 coins and no money reads "Coffee, 200
  // coins, locked".
  const prices = [coins && `${coins} coins`, moneyText(reward, siteId), isFree(reward, siteId) && 'free'];
  return [plainText(reward.name), ...prices, lock && 'locked'].filter(Boolean).join(', ');
}

export function RewardRow({ onPress, ...listed }: RewardProps) {
  const { reward, lock, siteId } = listed;
  const coins = pointsPriceAt(reward, siteId);
  const money = moneyText(reward, siteId);
  const badge = themed('rewards_hub,promo_list,credits_container', styles.badge);
  // A falsy lock in a style array adds nothing. The prices stand outside the faded texts, so they
  // need this colour of their own when locked.
  const price = [type.strong, lock && styles.lockedPrice];
  return (
    <Touchable label={rewardLabel(listed)} onPress={onPress} style={themed('rewards_hub,promo_list,item', styles.row)}>
      <View>
        <Photo uri={reward.image} icon="gift" style={themed('rewards_hub,promo_list,image', styles.picture)} />
        {lock && <Padlock />}
      </View>
      <View style={[styles.texts, lock && styles.faded]}>
        <Text style={themed('rewards_hub,promo_list,title', type.strong)}>{plainText(reward.name)}</Text>
        {reward.description ? (
          <Text style={themed('rewards_hub,promo_list,sub_title', type.detail)}>{plainText(reward.description)}</Text>
        ) : null}
      </View>
      <View style={styles.prices}>
        {coins && (
          <View style={badge}>
            <CoinIcon size={20} asset={lock ? 'locked_coin' : undefined} />
            <Text style={price}>{coins}</Text>
          </View>
        )}
        {money && (
          <View style={badge}>
            <Text style={price}>{money}</Text>
          </View>
        )}
        {isFree(reward, siteId) && <FreeLabel text="FREE" />}
      </View>
    </Touchable>
  );
}

function Padlock() {
  // A theme's own lock picture goes before the icon. The cover fills its parent, so it has to stay
  // in the same `View` as the photo.
  const picture = themeImage('lock_icon');
  return (
    <View style={styles.cover}>
      {picture ? (
        <Picture source={picture} contentFit="contain" style={styles.padlock} />
      ) : (
        <Icon name="lock" size={22} color={colours.paper} />
      )}
    </View>
  );
}

/**
 * `cover` and `picture` share one radius, so that the shade doesn't stick out around the photo.
 */
const styles = StyleSheet.create({
  row: {
    ...wrappingRow,
    gap: space.medium,
    paddingVertical: space.medium,
    borderBottomWidth: 1,
    borderBottomColor: colours.line,
  },
  picture: { width: 64, height: 64, borderRadius: radius.round, backgroundColor: colours.tint },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.shade,
  },
  padlock: { width: 24, height: 24 },
  texts: { ...rowTexts, gap: space.hair },
  faded: { opacity: 0.5 },
  prices: { alignItems: 'flex-end', gap: space.tiny },
  badge: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  lockedPrice: { color: '#DCD2C2' },
});
