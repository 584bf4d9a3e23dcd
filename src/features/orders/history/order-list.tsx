import { FlashList } from '@shopify/flash-list';
import { useMemo } from 'react';
import { type ScrollViewProps, StyleSheet, View } from 'react-native';
import { type Id, sameId } from '@/core/model/id';
import type { OrderHistoryEntry } from '@/core/model/order';
import { configured, isTruthy, themed } from '@/core/theme';
import { Switch } from '@/ui/form';
import { ListCell } from '@/ui/list-cell';
import { colours, column, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { memo } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { OrderRow } from './order-row';

type Props = {
  orders: OrderHistoryEntry[];
  /** Each row has its "Reorder" button. */
  isQuick: boolean;
  /** The order that is being repeated. */
  busyId?: Id;
  onSwitch: (isQuick: boolean) => void;
  onReorder: (entry: OrderHistoryEntry) => void;
  scrolling: Pick<ScrollViewProps, 'onScroll' | 'scrollEventThrottle'>;
};

const rowsPerBlock = 4;

/** The list draws and measures itself again for each item that scrolls into it, so an item is several rows. */
const blocksOf = (orders: OrderHistoryEntry[]) =>
  Array.from({ length: Math.ceil(orders.length / rowsPerBlock) }, (_, at) =>
    orders.slice(at * rowsPerBlock, (at + 1) * rowsPerBlock),
  );

const usualTitle = 'Single Touch Reordering';

export const OrderList = memo(function OrderList({ orders, isQuick, busyId, onSwitch, onReorder, scrolling }: Props) {
  const blocks = useMemo(() => blocksOf(orders), [orders]);
  const header = (
    <View style={styles.place}>
      <ReorderHeader
        title={configured('order_history,reorder_header,header_title', '') || usualTitle}
        style={themed(look('container'), styles.header)}
        isOn
        onSwitch={isTruthy('order_history,reorder_header,hide_switch') ? undefined : onSwitch}
      />
    </View>
  );
  return (
    <Motion movement="fadeIn" duration={300} style={themed('order_history,scroll_container', styles.list)}>
      <FlashList
        data={blocks}
        keyExtractor={([{ id }]) => String(id)}
        renderItem={({ item: block }) => (
          <View style={styles.place}>
            {block.map((entry, at) => (
              <OrderRow
                // By position, so that a block takes over the rows of the one it replaces.
                key={at}
                entry={entry}
                isFirst={entry === orders[0]}
                isLast={entry === orders.at(-1)}
                isBusy={sameId(entry.id, busyId)}
                onReorder={isQuick ? onReorder : undefined}
              />
            ))}
          </View>
        )}
        CellRendererComponent={ListCell}
        ListHeaderComponent={isQuick ? header : null}
        {...scrolling}
        showsVerticalScrollIndicator={false}
        maintainVisibleContentPosition={stayPut}
        contentContainerStyle={StyleSheet.flatten(themed('order_history,scroll_content_container', styles.content))}
      />
      <ReorderHeader
        title={usualTitle}
        style={themed([look('container'), look('container_alt')], styles.secondHeader)}
        isOn={isQuick}
        onSwitch={onSwitch}
      />
    </Motion>
  );
});

type HeaderProps = { title: string; style: object; isOn: boolean; onSwitch?: (isOn: boolean) => void };

const ReorderHeader = ({ title, style, isOn, onSwitch }: HeaderProps) => (
  <View style={style}>
    <View style={themed(look('text_container'), styles.texts)}>
      <Text style={themed(look('title_text'), type.strong)}>{title}</Text>
      <Text style={themed(look('body_text'), type.detail)}>
        Requires a verified account and saved card. Reorders will be placed for asap pickup from the store they were
        ordered from.
      </Text>
    </View>
    {onSwitch && (
      <Switch
        label={title}
        on={isOn}
        onChange={onSwitch}
        offColor="#767577"
        onColor={configured('order_history,switch_color', '#000')}
      />
    )}
  </View>
);

const look = (part: string) => `order_history,reorder_header,${part}`;

const stayPut = { disabled: true };

const header = { flexDirection: 'row', alignItems: 'center', gap: space.large, padding: space.large } as const;

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingTop: space.large, paddingBottom: space.large + (homeBarHeight > 0 ? 40 : 0) },
  place: { ...column, paddingHorizontal: space.large },
  header: { ...header, marginBottom: space.large, borderRadius: radius.large, backgroundColor: colours.tint },
  /** Hidden unless the theme shows it, which keeps the switch in reach in both modes. */
  secondHeader: { ...header, ...column, display: 'none', paddingBottom: space.large + homeBarHeight },
  texts: { flex: 1, gap: space.hair },
});
