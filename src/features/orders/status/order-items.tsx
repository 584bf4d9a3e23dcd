import { StyleSheet, View } from 'react-native';
import { type ItemRow, itemRows, type OrderTotal, orderTotals } from '@/core/following/order-rows';
import type { Company } from '@/core/model/company';
import type { ActiveOrder } from '@/core/model/order';
import { themed } from '@/core/theme';
import { CoinIcon } from '@/ui/coin';
import { colours, radius, space, type } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';

const look = <Style extends object>(own: Style, ...parts: string[]) =>
  themed(
    parts.map((part) => `order_status,order_items,${part}`),
    own,
  );

/** What was ordered, and what it came to. */
export const OrderItems = memo(function OrderItems({
  order,
  company,
}: {
  order: ActiveOrder;
  company: Company | null;
}) {
  return (
    <View style={look(styles.section, 'container')}>
      <Text role="heading" style={themed('order_status,order_number,text', type.heading)}>
        {`Order ${order.pos_id ? `#${order.pos_id}` : ''}`}
      </Text>
      {itemRows(order).map((row, position) => (
        <Item key={position} {...row} />
      ))}
      <View style={look(styles.totals, 'totals_container')}>
        {orderTotals(order, company).map((row, position) => (
          <Total key={position} {...row} />
        ))}
      </View>
    </View>
  );
});

const Item = ({ count, title, price, points, options }: ItemRow) => (
  <View style={look(styles.row, 'item_container')}>
    <Text style={look(styles.count, 'item_quantity_text')}>{count}</Text>
    <View style={styles.words}>
      <Text numberOfLines={3} style={look(type.strong, 'item_text')}>
        {title}
      </Text>
      {options.map(({ text, isNested }, position) => (
        <View
          key={position}
          style={[
            look(styles.option, 'modifier_container'),
            isNested && look(styles.nested, 'modifier_container_nested'),
          ]}
        >
          <Text style={look(type.detail, 'modifier_text')}>{text}</Text>
        </View>
      ))}
    </View>
    {points > 0 ? (
      <View role="img" aria-label={`${points} points`} style={styles.badge}>
        <CoinIcon size={16} />
        <Text style={look(type.label, 'item_price_text')}>{points}</Text>
      </View>
    ) : (
      <Text style={look(type.body, 'item_price_text')}>{price}</Text>
    )}
  </View>
);

function Total({ label, amount, kind }: OrderTotal) {
  const text = {
    total: look(type.heading, 'totals_text'),
    credit: look(styles.credit, 'totals_text', 'totals_text_credit'),
    other: look(styles.subtotal, 'subtotals_text'),
  }[kind ?? 'other'];
  return (
    <View style={styles.row}>
      <Text style={[styles.words, text]}>{label}</Text>
      <Text style={text}>{amount}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: space.medium, padding: space.large, borderRadius: radius.large, backgroundColor: colours.paper },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  count: { ...type.strong, minWidth: space.large, color: colours.inkSoft },
  words: { flex: 1 },
  option: { marginTop: space.hair },
  nested: { marginLeft: space.large },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.tiny,
    paddingVertical: space.hair,
    paddingHorizontal: space.small,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  totals: { gap: space.tiny, paddingTop: space.medium, borderTopWidth: 1, borderTopColor: colours.line },
  subtotal: { ...type.body, color: colours.inkSoft },
  credit: { ...type.body, color: colours.success },
});
