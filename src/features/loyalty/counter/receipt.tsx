/*
 * Writes out an order from the counter: its items with modifiers down to two levels, then the
 * credit used and the total. Prices are formatted but not added up or multiplied here. The texts
 * go through Line, which looks up the colour, and names go through plainText.
 */
import { StyleSheet, type TextStyle, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { InStoreOrder, InStoreOrderItem, InStoreOrderModifier } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { useLevel } from '@/features/loyalty/level-look';
import { colours, space, type } from '@/ui/look';
import { Text, type TextProps } from '@/ui/text';

/**
 * Three shots at 1.5 give '+ 3 x Shot ($1.50)'. A quantity of 1 and a price of 0 are left out, so
 * a single free Decaf gives '+ Decaf' and a space.
 */
const modifierText = ({ quantity, name, price }: InStoreOrderModifier) =>
  `+ ${quantity > 1 ? `${quantity} x ` : ''}${plainText(name)} ${price > 0 ? `(${priceText(price)})` : ''}`;

/** A text in the colour of the customer's level. */
function Line({ style, ...rest }: TextProps & { style: TextStyle }) {
  // Each line asks for the level itself, so the items and sums needn't pass it down.
  const { atLevel } = useLevel();
  return <Text {...rest} style={themed(atLevel('status_levels,header,text'), style)} />;
}

/** What the counter rang up, in the backend's own figures. */
export function Receipt({ order }: Pick<InStoreOrder, 'order'>) {
  // The credit may come as text such as '2.5', and is read as a number for the comparison with 0.
  // Without an order the headings still stand, but no items, credit or total.
  const credit = readAmount(order?.credit);
  return (
    <>
      <Line role="heading" style={styles.title}>
        Order Complete
      </Line>
      <Line style={styles.heading}>Summary</Line>
      {order?.items?.map((item, at) => (
        <Item key={at} item={item} divided={at > 0} />
      ))}
      <View style={styles.totals}>
        {credit > 0 && <Sum label="Credit" amount={`-${priceText(credit)}`} style={styles.text} />}
        {order && <Sum label="Total" amount={priceText(order.total_price)} style={styles.heading} />}
      </View>
    </>
  );
}

/**
 * The price is for the whole line: two lattes with a line_price of 14 show $14.00, not $28.00.
 * Divided is false for the first item, so that rules stand only between items. The modifiers are
 * keyed by their place in the list.
 */
const Item = ({ item, divided }: { item: InStoreOrderItem; divided: boolean }) => (
  <View style={[styles.item, divided && styles.divided]}>
    <Line style={styles.quantity}>{item.quantity}</Line>
    <View style={styles.names}>
      <Line style={styles.text}>{plainText(item.name)}</Line>
      {item.modifiers?.map((modifier, at) => (
        <View key={at}>
          <Line style={styles.modifier}>{modifierText(modifier)}</Line>
          {modifier.modifiers?.map((inner, place) => (
            <Line key={place} style={styles.inner}>
              {modifierText(inner)}
            </Line>
          ))}
        </View>
      ))}
    </View>
    <Line style={styles.text}>{priceText(item.line_price)}</Line>
  </View>
);

/**
 * Takes the amount as finished text, because the caller puts the minus before a credit.
 */
const Sum = ({ label, amount, style }: { label: string; amount: string; style: TextStyle }) => (
  <View style={styles.sum}>
    <Line style={style}>{label}</Line>
    <Line style={style}>{amount}</Line>
  </View>
);

/**
 * The base colour for all the texts, which Line passes to themed along with the level's own entry.
 */
const light = { color: colours.ground };
/**
 * Stands outside the style sheet because the inner modifiers build on it, and an object can't
 * refer to its own entries while it is being written.
 */
const modifier = { ...type.detail, ...light, opacity: 0.8 };

const styles = StyleSheet.create({
  title: { ...type.display, ...light, marginBottom: space.wide },
  heading: { ...type.heading, ...light },
  text: { ...type.body, ...light },
  quantity: { ...type.strong, ...light, minWidth: 20 },
  modifier,
  inner: { ...modifier, marginLeft: space.large },
  item: { flexDirection: 'row', gap: space.small, paddingVertical: space.medium },
  divided: { borderTopWidth: 1, borderTopColor: 'rgba(255,255,255,0.15)' },
  names: { flex: 1 },
  totals: { gap: space.small, marginTop: space.large },
  sum: { flexDirection: 'row', justifyContent: 'space-between' },
});
