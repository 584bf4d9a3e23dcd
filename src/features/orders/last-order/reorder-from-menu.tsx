/*
 * Shows a card for the last order and opens that order's modal on a press. Entry and menu are read
 * from the store, so the card is redrawn when either changes, and its text and picture are derived
 * from the two. The shape of the window chooses between a tall and a low layout.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigation } from '@/core/navigation';
import { cardOf, lastOrder } from '@/core/reorder/last-order';
import type { AppState } from '@/core/state/app-state';
import { colours, radius, space, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

/**
 * Passes no order, so the modal takes the last one from the history and lets its rows be ticked.
 * The check keeps a double tap from opening it twice.
 */
function showLastOrder() {
  if (!navigation.isOpen('lastOrderModal')) navigation.open('lastOrderModal');
}

/** The customer's last order, at the head of the menu. On a tablet's side it is low, so that dishes are in sight. */
export function ReorderFromMenu() {
  // useSelector compares results by reference, so a lastOrder that built a new object on each call
  // would redraw the card after every action.
  const entry = useSelector(({ orderHistory }: AppState) => lastOrder(orderHistory));
  const menu = useSelector((state: AppState) => state.menu);
  const { width, height } = useWindowDimensions();
  // The shape counts, not the kind of device: 1180 by 820 is low, while 820 by 1180 and a square
  // window are not.
  const isLow = width > height;
  const { text, image, hasSeveral } = cardOf(entry, menu);
  return (
    <View style={[styles.block, isLow && styles.lowBlock]}>
      <Text role="heading" style={[type.heading, styles.capitals]}>
        Order Again
      </Text>
      <Touchable onPress={showLastOrder} style={[styles.card, isLow && styles.lowCard]}>
        <Photo uri={image} style={isLow ? styles.lowPicture : styles.picture} />
        <View style={styles.texts}>
          <Text style={[type.label, styles.capitals]}>Your Last Order</Text>
          <Text numberOfLines={3} style={type.detail}>
            {text}
          </Text>
          {hasSeveral && <Text style={type.caption}>Or part of your last order</Text>}
        </View>
      </Touchable>
    </View>
  );
}

/**
 * Both pictures are 4 to 3, 120 by 90 and 80 by 60, so a photo is framed alike in either layout.
 * The low card takes the width that the heading leaves.
 */
const styles = StyleSheet.create({
  block: { gap: space.medium, paddingHorizontal: 15, paddingVertical: space.large },
  lowBlock: { flexDirection: 'row', alignItems: 'center', gap: space.wide, paddingVertical: space.medium },
  capitals: { textTransform: 'uppercase' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    padding: space.small,
    borderRadius: radius.sheet,
    backgroundColor: colours.paper,
  },
  picture: { width: 120, height: 90, borderRadius: 20 },
  lowCard: { flex: 1 },
  lowPicture: { width: 80, height: 60, borderRadius: radius.large },
  texts: { flex: 1, gap: space.hair },
});
