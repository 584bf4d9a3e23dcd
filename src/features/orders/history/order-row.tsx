/*
 * Draws one past order as a touchable row: title, time and outcome, and at the end either a
 * reorder button or an arrow. The list tells the row whether it is first or last, which decides
 * the rounded corners, the dividing line and the extra theme keys. The row keeps no state: a press
 * goes to the caller's handler, or opens the order's page when none is given.
 */
import { StyleSheet, View } from 'react-native';
import type { OrderHistoryEntry } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { orderTitle, outcomeText, placedAt } from '@/core/reorder/order-texts';
import { configured, themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, rowTexts, space, touchSize, type, wrappingRow } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = {
  entry: OrderHistoryEntry;
  isFirst: boolean;
  isLast: boolean;
  /** Opens the order's receipt unless given. */
  onPress?: (entry: OrderHistoryEntry) => void;
  /** Shows a "Reorder" button in place of the arrow. */
  onReorder?: (entry: OrderHistoryEntry) => void;
  /** Whether this order is being placed again. */
  isBusy?: boolean;
  /** The theme's style for all texts, where the row is part of another page. */
  textTheme?: string;
};

/**
 * Builds a theme key from its last part: look('title_text') gives
 * 'order_history,order_item,title_text'.
 */
const look = (part: string) => `order_history,order_item,${part}`;

/**
 * Asks first whether the page is open, so that a double tap doesn't open it twice. It is also the
 * default for onPress, and the row compares against it: a row that leads to the page has the role
 * of a link, one with a caller's action that of a button.
 */
function openOrder(order: OrderHistoryEntry) {
  if (!navigation.isOpen('orderHistoryItem')) navigation.open('orderHistoryItem', { order });
}

/** A past order in a list. */
export const OrderRow = memo(function OrderRow(props: Props) {
  const { entry, isFirst, isLast, onPress = openOrder, onReorder, isBusy, textTheme } = props;
  // The only row of a list is both first and last, so 'container' gives three keys, ending in
  // container, container_first_item and container_last_item. A row in the middle gives just the
  // first.
  const layers = (part: string) =>
    [part, ...(isFirst ? [`${part}_first_item`] : []), ...(isLast ? [`${part}_last_item`] : [])].map(look);
  // Kept in variables because the reorder button's label repeats them, so that a screen reader can
  // tell the buttons of several orders apart.
  const [title, time] = [orderTitle(entry), placedAt(entry)];
  // A given textTheme replaces the row's own keys for the title too, but the fallback styles stay
  // different, so the title still stands out.
  const detail = themed(textTheme ?? look('subtitle_text'), type.detail);
  return (
    <Touchable
      role={onPress === openOrder ? 'link' : 'button'}
      holdsButtons={onReorder !== undefined}
      onPress={() => onPress(entry)}
      style={[styles.row, isFirst && styles.first, isLast && styles.last, themed(layers('container'))]}
    >
      <View style={[styles.inner, !isLast && styles.divided, themed(layers('inner_container'))]}>
        <View style={styles.texts}>
          <Text style={themed(textTheme ?? look('title_text'), type.strong)}>{title}</Text>
          <Text numberOfLines={7} style={detail}>
            {time}
          </Text>
          <Text numberOfLines={7} style={detail}>
            {outcomeText(entry)}
          </Text>
        </View>
        {onReorder ? (
          <Touchable
            label={`Reorder: ${title}, ${time}`}
            state={{ busy: isBusy }}
            onPress={() => onReorder(entry)}
            style={themed(look('reorder_button,container'), styles.button)}
          >
            <Text style={[themed(look('reorder_button,text'), styles.label), isBusy && styles.unseen]}>Reorder</Text>
            {isBusy && (
              <Spinner size={30} color={configured('button_primary_loader_color', '#ffffff')} style={styles.spinner} />
            )}
          </Touchable>
        ) : (
          <Icon name="chevron-right" weight="light" size={20} style={themed('account_modal,button,arrow_icon')} />
        )}
      </View>
    </Touchable>
  );
});

/**
 * The label of a busy button turns transparent instead of being removed, so that the button keeps
 * its width while the spinner lies over it.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: space.large, backgroundColor: colours.paper },
  first: { borderTopLeftRadius: radius.large, borderTopRightRadius: radius.large },
  last: { borderBottomLeftRadius: radius.large, borderBottomRightRadius: radius.large },
  inner: { ...wrappingRow, gap: space.medium, paddingVertical: space.large },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colours.line },
  texts: { ...rowTexts, gap: space.hair },
  /** Hidden unless the theme shows it. */
  button: {
    display: 'none',
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.large,
    borderRadius: radius.round,
    backgroundColor: colours.ink,
  },
  label: { ...type.label, color: colours.paper },
  unseen: { opacity: 0 },
  spinner: { position: 'absolute' },
});
