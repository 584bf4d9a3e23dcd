/*
 * Shows what an order has brought in coins: the amount, a sentence and the promotions newly
 * unlocked, or an invitation to start earning where it brought none. It refreshes the customer
 * once on mounting, and a spinner holds the place of the promotions until that has settled. The
 * balance itself comes from the store, so the refreshed figure arrives through the selector.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { hasCoins } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { coinBalance } from '@/core/promotions/coins';
import { refreshCustomer } from '@/core/session/customer';
import type { AppState } from '@/core/state/app-state';
import { currencySymbol } from '@/core/theme/price-text';
import { PromotionsSlider } from '@/features/promotions/promotions-slider';
import { Button } from '@/ui/button';
import { CoinLottieAnimation, coinName } from '@/ui/coin';
import { colours, space, type } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { useCounted } from './use-counted';

/** The coins that an order has brought, and what they now buy. Where the backend hasn't told, only the coin. */
export function CoinsEarned({ points }: { points: number | string | undefined }) {
  const isSignedIn = useSelector(({ user }: AppState) => Boolean(user));
  // A balance that isn't known counts as 0 here.
  const available = useSelector((state: AppState) => coinBalance(state) ?? 0);
  // Takes '35' as well as 35. Undefined becomes NaN, which is neither above 0 nor equal to 0, so
  // both blocks below are left out and only the coin remains.
  const earned = Number.parseInt(String(points), 10);
  // Coins that were earned count even where hasCoins says no. The selector stands first because
  // the right side of || may be skipped, and a hook must run on each render.
  const earnsCoins = useSelector(hasCoins) || earned > 0;
  // Until the balance holds these coins, it can't be told what they have unlocked.
  const [awaitsBalance, setAwaitsBalance] = useState(true);
  useEffect(() => {
    // What the refresh resolves to isn't looked at: a failure that is returned as a value ends the
    // wait too, and the slider then works with the balance at hand.
    void refreshCustomer().then(() => setAwaitsBalance(false));
  }, []);

  // Stands below the hooks, as React needs the same hooks on each render.
  if (!earnsCoins) return null;
  return (
    <View>
      <View style={styles.coin}>
        <CoinLottieAnimation />
      </View>
      {earned > 0 && (
        <>
          <Amount coins={earned} />
          <Text style={styles.text}>{`You earned ${points} ${coinName()}.`}</Text>
          {awaitsBalance ? (
            <View style={styles.waiting}>
              <Spinner size={24} color={colours.inkFaint} />
            </View>
          ) : (
            <PromotionsSlider pointsAvailable={available} showOnlyNewUnlocks pointsEarned={earned} />
          )}
        </>
      )}
      {earned === 0 && (
        <>
          <Text
            style={styles.text}
          >{`Start earning ${coinName()} today.\n10 coins for every ${currencySymbol()}1 spent.`}</Text>
          {isSignedIn && <Button title="Browse Rewards" onPress={() => navigation.open('rewardsHub')} />}
        </>
      )}
    </View>
  );
}

/**
 * Hidden from screen readers, because the sentence below it tells the same number. As a component
 * of its own it calls the hook only where there are coins to show.
 */
const Amount = ({ coins }: { coins: number }) => (
  <Text aria-hidden style={styles.amount}>
    {useCounted(coins, 0)}
  </Text>
);

/**
 * The tabular figures are equally wide, which keeps the amount steady while its digits change.
 */
const styles = StyleSheet.create({
  coin: { width: 90, height: 90, alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  waiting: { height: 56, alignItems: 'center', justifyContent: 'center' },
  amount: { ...type.display, marginTop: space.tiny, textAlign: 'center', fontVariant: ['tabular-nums'] },
  text: { ...type.body, marginTop: space.tiny, marginBottom: space.large, textAlign: 'center', color: colours.inkSoft },
});
