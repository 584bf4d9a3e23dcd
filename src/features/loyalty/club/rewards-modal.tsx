/*
 * Lists rewards as cards, each with a button that puts its reward into the order. The list is
 * fixed when the screen opens, while each card watches the store to see whether its reward is in
 * the cart. A card handles its own request and passes a refusal up to the screen, which shows it
 * in one shared dialog. A reward that was taken goes on to `confirmReward`, and a lack of coins to
 * `tellCoinsLack`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { takeClubReward } from '@/core/loyalty/club-reward';
import { promotionIdOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { sameId } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import type { Refused } from '@/core/promotions/redeem';
import { clubRewards } from '@/core/promotions/rewards';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import { confirmReward, showMenu, tellCoinsLack } from '@/features/loyalty/reward/open-reward';
import { Header } from '@/ui/header';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { statusBarHeight } from '@/ui/screen-edges';
import { MessageModal } from '@/ui/sheet';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** Rewards as cards in the club's style. Where a message opens it without a list, they are those that the club counts. */
export function RewardsModal({ promotions, close }: SceneProps<'clubRewards'>) {
  // The initialiser runs once, at the first render, and reads the store without subscribing. A
  // reward that is taken therefore keeps its card, which can then say that it was added. An empty
  // list that is passed in stays empty; only a missing one falls back on the club's.
  const [listed] = useState(() => promotions ?? clubRewards(store.getState(), serverClock.now()));
  // Held here rather than in the card, so a later refusal replaces the earlier one instead of
  // opening a second dialog.
  const [error, setError] = useState<Refused | null>(null);
  return (
    <View style={themed('container_bg', styles.screen)}>
      <Header modal icon="times" onPress={close} style={styles.header} />
      <ScrollView contentContainerStyle={column}>
        <Text role="heading" style={styles.title}>
          Rewards
        </Text>
        {listed.map((promotion) => (
          <Promo key={promotion.id} promotion={promotion} onRefused={setError} />
        ))}
      </ScrollView>
      {error && <MessageModal title={error.title} body={error.body} onClose={() => setError(null)} />}
    </View>
  );
}

function Promo({ promotion, onRefused }: { promotion: Promotion; onRefused: (refused: Refused) => void }) {
  // Each card has its own, so one waiting request doesn't disable the other buttons.
  const [busy, setBusy] = useState(false);
  // Only a 'promotional_product' can show as added, once an order line carries its id; cards of
  // other types keep their button. The result is a boolean, so a change elsewhere in the order
  // doesn't redraw the card.
  const isAdded = useSelector(
    ({ orderItems }: AppState) =>
      promotion.type === 'promotional_product' && orderItems.some((line) => sameId(promotionIdOf(line), promotion.id)),
  );
  // Sorts the outcome three ways: 'taken', 'coins-lack', or an object that describes the refusal.
  // Another string, or 'taken' after the screen has closed, shows nothing further.
  const addToOrder = async () => {
    setBusy(true);
    const outcome = await takeClubReward(promotion);
    // Released before the confirmation is awaited, so the spinner covers only the request.
    setBusy(false);
    // The customer may have closed the screen during the request; the reward is still taken, but
    // no confirmation then appears over another screen.
    if (outcome === 'taken' && navigation.isOpen('clubRewards')) {
      await confirmReward({ reward: promotion, inStore: promotion.in_store, redeemed: true }, showMenu);
    } else if (outcome === 'coins-lack') tellCoinsLack();
    else if (typeof outcome === 'object') onRefused(outcome);
  };
  const name = plainText(promotion.name);
  // Used for both the visible text and the label, which adds the reward's name so that the buttons
  // can be told apart by ear.
  const action = isAdded ? 'Added to cart' : 'Add To Cart';
  return (
    <View style={styles.card}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.description}>{plainText(promotion.description)}</Text>
      <Touchable
        label={`${action}: ${name}`}
        disabled={isAdded || busy}
        state={{ busy }}
        onPress={addToOrder}
        style={styles.button}
      >
        {busy ? (
          <Spinner size={20} color={colours.ink} />
        ) : (
          <Text style={[styles.action, isAdded && styles.added]}>{action}</Text>
        )}
      </Touchable>
    </View>
  );
}

/**
 * Without `as const` the values would widen to `string`, which text styles don't accept.
 */
const capitals = { textAlign: 'center', textTransform: 'uppercase' } as const;

/**
 * The header's height includes the status bar, since `screen` has no top padding to keep clear of
 * it. `added` follows `action` in the button's style list, so its grey replaces the colour from
 * `type.heading`.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  header: { height: 56 + statusBarHeight, borderBottomWidth: 0 },
  title: { ...type.heading, ...capitals, marginBottom: space.large, fontSize: 20 },
  card: {
    alignItems: 'center',
    gap: space.small,
    marginHorizontal: space.large,
    marginBottom: space.large,
    padding: space.large,
    borderWidth: 1,
    borderColor: '#000000',
    borderRadius: 15,
    backgroundColor: '#C7FF00',
  },
  name: { ...type.heading, ...capitals, fontSize: 16 },
  description: { ...type.caption, ...capitals, color: colours.ink },
  button: {
    width: 160,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  action: { ...type.heading, ...capitals, fontSize: 10 },
  added: { color: '#A2A2A2' },
});
