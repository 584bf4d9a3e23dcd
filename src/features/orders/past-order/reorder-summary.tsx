/*
 * Draws a finished summary: the store, the groups of rows with their prices, and the warnings.
 * Each group is one list item, and each of its rows is read out as a single phrase. Warnings are
 * keyed by their text, so the same one shouldn't occur twice.
 */
import { StyleSheet, View } from 'react-native';
import type { Summary, SummaryRow } from '@/core/reorder/summary';
import { themed } from '@/core/theme';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Band } from './band';

/**
 * These keys lie under 'order_history,order', while the band above the card takes its own from
 * 'order_history_item,details'.
 */
const look = (part: string) => `order_history,order,${part}`;

/** What of a past order can still be had, and for how much. */
export const ReorderSummary = ({ summary: { store, groups, warnings } }: { summary: Summary }) => (
  <Motion movement="fadeIn" duration={300}>
    {store !== '' && <Band title="YOUR NEW ORDER GOES TO" where={store} />}
    <View role="list" style={themed(look('container'), styles.card)}>
      {groups.map((rows, group) => (
        <View key={group} role="listitem" style={themed(look('item,container'), styles.group)}>
          {rows.map((row, at) => (
            <Row key={at} {...row} />
          ))}
        </View>
      ))}
    </View>
    {warnings.length > 0 && (
      <View role="alert" style={styles.warnings}>
        {warnings.map((warning) => (
          <Text key={warning} style={themed(look('warning_text'), styles.warning)}>
            {warning}
          </Text>
        ))}
      </View>
    )}
  </Motion>
);

/**
 * The kind chooses the fallback style here and the theme key in Row: an option uses type.detail
 * and 'order_history,order,option,text'. A new kind needs an entry in this table.
 */
const faces = { item: type.strong, half: type.label, option: type.detail };

/**
 * A line through a text isn't heard, so the spoken label puts it into words: 'Soup, 4.50, was
 * 4.00', or 'Soup, no longer available' in place of the amount.
 */
function Row({ kind, label, amount, was, isGone, isNested }: SummaryRow) {
  const face = themed(look(`${kind},text`), faces[kind]);
  return (
    <View
      accessible
      aria-label={`${label}, ${isGone ? 'no longer available' : amount}${was ? `, was ${was}` : ''}`}
      style={[styles.row, isNested && styles.nested]}
    >
      <Text style={[face, styles.label, isGone && styles.struck]}>{label}</Text>
      {was && <Text style={[face, styles.struck]}>{was}</Text>}
      <Text style={[face, isGone && styles.struck]}>{amount}</Text>
    </View>
  );
}

/**
 * The struck style marks two things: an old price beside the new one, and both label and amount of
 * a row that is gone.
 */
const styles = StyleSheet.create({
  card: {
    gap: space.large,
    marginTop: space.large,
    padding: space.large,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  group: { gap: space.tiny },
  row: { flexDirection: 'row', gap: space.small },
  nested: { marginLeft: space.large },
  label: { flex: 1 },
  struck: { opacity: 0.25, textDecorationLine: 'line-through' },
  warnings: { gap: 10, marginTop: 20, marginBottom: 10 },
  warning: { ...type.label, color: colours.error },
});
