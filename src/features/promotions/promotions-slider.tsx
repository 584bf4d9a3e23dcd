import { ScrollView, StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { plainText } from '@/core/model/character-references';
import { type Promotion, termsAt } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { nextStep } from '@/core/offers/next-step';
import { takeStep } from '@/core/offers/take-step';
import { affordable } from '@/core/promotions/offered-products';
import { readyToAdd } from '@/core/setup/order-session';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { Button } from '@/ui/button';
import { CoinIcon } from '@/ui/coin';
import { colours, column, radius, space, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

type Props = {
  pointsAvailable: number;
  /** Shows only the rewards that the last `pointsEarned` have made affordable. */
  showOnlyNewUnlocks?: boolean;
  pointsEarned?: number;
};

/** The products that the customer's points buy, as a row of cards. */
export function PromotionsSlider({ pointsAvailable, showOnlyNewUnlocks = false, pointsEarned = 0 }: Props) {
  const earned = showOnlyNewUnlocks ? pointsEarned : undefined;
  const offers = useSelector((state: AppState) => affordable(state, pointsAvailable, earned), shallowEqual);
  if (showOnlyNewUnlocks && offers.length === 0) {
    return (
      <View style={column}>
        <Button title="Browse Rewards" onPress={() => navigation.open('rewardsHub')} />
      </View>
    );
  }
  return (
    <View>
      {showOnlyNewUnlocks && <Text style={styles.news}>New rewards have been unlocked!</Text>}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        contentContainerStyle={styles.row}
      >
        {offers.map((promotion) => (
          <Card key={promotion.id} promotion={promotion} />
        ))}
      </ScrollView>
    </View>
  );
}

async function take(promotion: Promotion) {
  if (await readyToAdd()) await takeStep(nextStep(promotion, 'slider', store.getState()), 'slider');
}

function Card({ promotion }: { promotion: Promotion }) {
  const { width } = useWindowDimensions();
  const price = useSelector((state: AppState) => termsAt(promotion, state.selectedStore)?.loyalty_price);
  const points = Number.parseFloat(String(price));
  const name = plainText(promotion.name);
  return (
    <Touchable
      label={points > 0 ? `${name}, ${price} points` : undefined}
      onPress={() => void take(promotion)}
      style={[styles.card, { width: 0.7 * Math.min(width, column.maxWidth) }]}
    >
      <Photo uri={promotion.image} icon="gift" style={styles.picture} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={type.strong}>
          {name}
        </Text>
        {points >= 0 && (
          <View style={styles.chip}>
            {points > 0 && <CoinIcon size={18} />}
            <Text style={styles.price}>{points > 0 ? price : 'Free'}</Text>
          </View>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  news: { ...type.strong, marginBottom: space.medium, textAlign: 'center' },
  row: { gap: space.medium, paddingHorizontal: space.large },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    padding: space.medium,
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  picture: { width: 64, height: 64, borderRadius: 32 },
  texts: { flex: 1, alignItems: 'flex-start', gap: space.tiny },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    paddingHorizontal: space.small,
    paddingVertical: space.hair,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  price: { ...type.label, textTransform: 'uppercase' },
});
