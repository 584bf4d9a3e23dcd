/*
 * Shows one reward in the counter's sheet, with its price at the selected site, while the staff
 * hand it over. The errand is made from the reward on each render, but CounterSheet reads it only
 * when it is created, so a visit keeps its first reward. When the sheet is gone, a result turns
 * into the answer 'redeemed', and without one the scene closes with undefined.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { redeeming } from '@/core/loyalty/counter-visit';
import { plainText } from '@/core/model/character-references';
import { type Promotion, termsAt } from '@/core/model/promotion';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { CoinIcon } from '@/ui/coin';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { CounterSheet } from './counter-sheet';
import { Row } from './rows';

/**
 * Shared by the sheet, the row and the price, so that all of them find their styles under the same
 * theme entry.
 */
const look = 'redeem_modal';

/** The customer has a reward handed over at the counter. When it answers, that is redeemed already. */
export const RedeemInStoreModal = ({ reward, close }: SceneProps<'redeemInStore'>) => (
  <CounterSheet
    errand={redeeming(reward)}
    title="Ready to redeem"
    message={'Head to the counter and tell us\nyou’re redeeming a reward'}
    look={look}
    lingers={2000}
    slidesAway
    onGone={(handOver) => close(handOver && 'redeemed')}
  >
    <Row
      look={look}
      sign={<Picture uri={reward.image} style={themed(`${look},item,image`, styles.picture)} />}
      title={plainText(reward.name)}
      after={<Price reward={reward} />}
    />
  </CounterSheet>
);

/** Nothing where the reward has no price in coins at the selected site. */
function Price({ reward }: { reward: Promotion }) {
  // The price belongs to a site, so it is looked up again when the selected store changes. It is
  // undefined where the reward has no terms there.
  const price = useSelector((state: AppState) => termsAt(reward, state.selectedStore)?.loyalty_price);
  // Reads a number or a text alike. A missing price becomes NaN, which passes neither the test for
  // more than 0 nor the one for exactly 0, so it can't be mistaken for a free reward.
  const coins = Number.parseFloat(String(price));
  if (coins > 0) {
    return (
      <View accessible aria-label={`${price} coins`} style={themed(`${look},item,container`, styles.badge)}>
        <CoinIcon size={18} style={themed(`${look},item,image`)} />
        <Text style={themed(`${look},item,text`, type.label)}>{price}</Text>
      </View>
    );
  }
  // For NaN or a negative price this is false, which React draws as nothing.
  return (
    coins === 0 && (
      <View style={themed(`${look},item,label,container`, styles.label)}>
        <Text style={themed(`${look},item,label,text`, styles.free)}>FREE</Text>
      </View>
    )
  );
}

/**
 * Gives the coin badge and the FREE label the same shape, so the row looks alike for both.
 */
const pill = { paddingHorizontal: space.small, paddingVertical: space.tiny, borderRadius: radius.round };

/**
 * The picture's radius is half its side of 36, which makes it round.
 */
const styles = StyleSheet.create({
  picture: { width: 36, height: 36, borderRadius: 18, backgroundColor: colours.tint },
  badge: {
    ...pill,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    borderWidth: 1,
    borderColor: colours.line,
  },
  label: { ...pill, backgroundColor: colours.ink },
  free: { ...type.label, color: colours.paper },
});
