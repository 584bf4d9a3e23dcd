import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { promoPoints } from '@/core/cart/cart-total';
import type { OrderContext } from '@/core/checkout/order-context';
import { pointsOf } from '@/core/model/customer';
import { termsAt } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { affordable } from '@/core/promotions/offered-products';
import type { AppState } from '@/core/state/app-state';
import { configured, isExactlyTrue, themed } from '@/core/theme';
import { PromotionsSlider } from '@/features/promotions/promotions-slider';
import { CoinIcon } from '@/ui/coin';
import { Icon } from '@/ui/icon';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { Action } from './action';
import type { Shown } from './steps';

export const AllergenLink = ({ centred, onPress }: { centred: boolean; onPress: () => void }) => (
  <Touchable onPress={onPress} style={[styles.entry, centred && styles.centred]}>
    <Icon name="info-circle" size={16} color={colours.inkSoft} />
    <Text style={themed('checkout,cancellation_policy,body_text', type.detail)}>View our allergen information</Text>
  </Touchable>
);

/** The notes above the cart. */
export const NotesAction = ({ notes, steps }: Shown) => (
  <Touchable onPress={steps.editNotes} style={themed('checkout,action_button,container', styles.notesAction)}>
    <Text style={themed(['buttons,button_link,text', 'checkout,action_button,text'], type.label)}>
      {notes ? 'Order notes' : 'Add order notes'}
    </Text>
    {notes ? <Text style={themed('checkout,order_notes,text', type.detail)}>{notes}</Text> : null}
  </Touchable>
);

export function RewardsStrip({ context, bill }: Shown) {
  const points = pointsOf(context.user) - promoPoints(bill.cart);
  const buysAny = useSelector((state: AppState) => points > 0 && affordable(state, points).length > 0);
  if (!buysAny || isExactlyTrue('checkout,hide_rewards')) return null;
  return (
    <View style={themed('checkout,loyalty_points,container', styles.rewards)}>
      <Text role="heading" style={themed('checkout,loyalty_points,title_text', type.heading)}>
        Add rewards
      </Text>
      <View style={themed('checkout,loyalty_points,points_container', styles.points)}>
        <CoinIcon size={24} style={themed('checkout,loyalty_points,icon')} />
        <Text style={themed('checkout,loyalty_points,points_text', styles.pointsText)}>
          {`You've got ${points} ${configured('custom_coin_name', 'Tobbin Coins')} to spend`}
        </Text>
      </View>
      <View style={styles.edgeToEdge}>
        <PromotionsSlider pointsAvailable={points} />
      </View>
    </View>
  );
}

const Add = ({ family, title, onPress }: { family: string; title: string; onPress: () => void }) => (
  <Touchable onPress={onPress} style={themed(`checkout,${family},container`, styles.entry)}>
    <Icon name="plus" style={themed(`checkout,${family},icon`, styles.plus)} />
    <Text style={themed(`checkout,${family},text`, type.strong)}>{title}</Text>
  </Touchable>
);

const hasPromotions = ({ site, promotions }: OrderContext) =>
  site.accept_codes === true ||
  promotions.some((each) => termsAt(each, site.id)?.available && each.visible !== false && !each.claimed);

const NotesCard = ({ notes, steps }: Shown) => (
  <View style={themed('checkout,order_notes,container', styles.card)}>
    <Touchable onPress={steps.editNotes} style={styles.cardTexts}>
      <Text style={themed('checkout,order_notes,title_text', type.strong)}>Order notes</Text>
      <Text style={themed('checkout,order_notes,text', type.detail)}>{notes}</Text>
    </Touchable>
    <Action title="Remove" label="Remove order notes" onPress={steps.removeNotes} />
  </View>
);

/** What can be added to the order beside dishes. */
export function Additions(shown: Shown) {
  const { context, notes, steps } = shown;
  const takesNotes = context.site.accept_order_notes === true;
  return (
    <View style={styles.additions}>
      <Add family="add_code" title="Add a code" onPress={() => navigation.open('code', { from: 'checkout' })} />
      {!isExactlyTrue('checkout,hide_add_promo') && hasPromotions(context) && (
        <Add
          family="add_promotion"
          title={configured('checkout,add_promotion_text', 'Add promotion')}
          onPress={() => navigation.open('promotions')}
        />
      )}
      {takesNotes && !notes && !isExactlyTrue('checkout,hide_order_notes') && (
        <Add family="notes" title="Add order notes" onPress={steps.editNotes} />
      )}
      {takesNotes && notes ? <NotesCard {...shown} /> : null}
    </View>
  );
}

const box = { padding: space.medium, borderRadius: radius.medium, backgroundColor: colours.tint };

const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center', gap: space.small, minHeight: touchSize },
  centred: { justifyContent: 'center' },
  notesAction: { ...box, minHeight: touchSize, marginTop: space.small, justifyContent: 'center' },
  rewards: { gap: space.small, marginTop: space.large },
  points: { ...box, flexDirection: 'row', alignItems: 'center', gap: space.small },
  edgeToEdge: { marginHorizontal: -space.large },
  pointsText: { ...type.label, flex: 1 },
  additions: { marginVertical: space.small },
  plus: { fontSize: 18, color: colours.ink },
  card: { ...box, flexDirection: 'row', alignItems: 'flex-start', gap: space.medium, marginVertical: space.small },
  cardTexts: { flex: 1 },
});
