/*
 * Draws a past order as a receipt: where it went or was picked up, its items, the totals and the
 * coins earned. Items and totals come ready to show from receiptItem and receiptTotals, so mainly
 * layout is decided here. The menu serves only to describe the items; the rest comes from the
 * entry.
 */
import { StyleSheet, View } from 'react-native';
import type { Category } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { itemsOf, type OrderHistoryEntry } from '@/core/model/order';
import { deliveryAddress, placedAt, wasDelivered } from '@/core/reorder/order-texts';
import { type ReceiptItem, receiptItem, receiptTotals } from '@/core/reorder/receipt';
import { themed } from '@/core/theme';
import { CoinIcon, coinName } from '@/ui/coin';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Band } from './band';

/**
 * look('totals,text') gives 'order_history_item,totals,text', so a part may itself have several
 * levels.
 */
const look = (part: string) => `order_history_item,${part}`;

/**
 * The points are cut to a whole number before the test: 0.8 becomes 0 and shows no coins, while 1
 * shows them. The sentence then uses the value as it stands in the entry.
 */
export function Receipt({ entry, menu }: { entry: OrderHistoryEntry; menu: readonly Category[] }) {
  // Used only if the order was delivered. Otherwise the band names the site's address, whatever
  // uber_order_id holds.
  const byWhom = entry.uber_order_id ? 'DELIVERY BY UBER TO' : 'DELIVERY TO';
  return (
    <View style={styles.page}>
      <Band
        title={wasDelivered(entry) ? byWhom : 'PICKUP FROM'}
        where={wasDelivered(entry) ? deliveryAddress(entry) : entry.site.address}
      >
        {placedAt(entry)}
      </Band>
      <View style={themed(look('order,container'), styles.card)}>
        <Text role="heading" style={themed(look('order,title_text'), type.heading)}>
          Your order
        </Text>
        {itemsOf(entry).map((item, at) => (
          <Item key={at} {...receiptItem(item, menu)} />
        ))}
        <View style={themed(look('totals,container'), styles.totals)}>
          {receiptTotals(entry).map(([label, amount]) => {
            // The row is known by its label, so another wording than exactly 'Total' would lose
            // the heading style. Labels are also the keys, so two totals of one order can't share
            // one.
            const face =
              label === 'Total'
                ? themed(look('totals,total_text'), type.heading)
                : themed(look('totals,text'), type.body);
            // The label takes all the free width, which pushes the amounts to the right edge.
            return (
              <View key={label} style={styles.row}>
                <Text style={[face, styles.wide]}>{label}</Text>
                <Text style={face}>{amount}</Text>
              </View>
            );
          })}
        </View>
      </View>
      {Math.trunc(readAmount(entry.points_earned)) > 0 && (
        <View style={themed(look('coins,container'), styles.coins)}>
          <CoinIcon size={28} />
          <Text style={themed(look('coins,text'), type.strong)}>
            {`You earned ${entry.points_earned} ${coinName()}`}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * A price or points that are absent must be undefined, or another value that React skips: a number
 * 0 would pass through && and be drawn outside a Text, which React Native refuses.
 */
function Item({ quantity, name, options, price, points }: ReceiptItem) {
  // Quantity, name and price share one face, so their first lines stay level when options make the
  // middle column taller.
  const face = themed(look('item,text'), type.strong);
  return (
    <View style={themed(look('item,container'), styles.row)}>
      <Text style={[face, styles.quantity]}>{quantity}</Text>
      <View style={styles.wide}>
        <Text style={face}>{name}</Text>
        {options.map(({ text, isNested }, at) => (
          <Text key={at} style={[themed(look('item,modifier_text'), type.detail), isNested && styles.nested]}>
            {text}
          </Text>
        ))}
      </View>
      {price && <Text style={face}>{price}</Text>}
      {points && (
        <View style={themed(look('item,points_container'), styles.points)}>
          <CoinIcon size={16} />
          <Text style={type.label}>{points}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * Without 'as const' the values would widen to string, and the style types wouldn't accept them
 * after the spread.
 */
const pill = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: radius.round,
} as const;

/**
 * The quantity's minimum width lets the names of items with short quantities start at the same
 * edge; a longer one may still grow.
 */
const styles = StyleSheet.create({
  page: { gap: space.large },
  card: { gap: space.large, padding: space.large, borderRadius: radius.large, backgroundColor: colours.paper },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  quantity: { minWidth: 20 },
  wide: { flex: 1 },
  nested: { marginLeft: 15 },
  points: {
    ...pill,
    gap: space.tiny,
    paddingVertical: space.hair,
    paddingHorizontal: space.small,
    borderWidth: 1,
    borderColor: colours.line,
  },
  totals: {
    gap: space.small,
    paddingTop: space.large,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.line,
  },
  coins: { ...pill, gap: space.small, padding: space.medium, backgroundColor: colours.tint },
});
