import { StyleSheet, View } from 'react-native';
import { offeredOrders } from '@/core/account/support-form';
import { api } from '@/core/backend';
import type { Id } from '@/core/model/id';
import type { OrderHistoryEntry } from '@/core/model/order';
import type { SupportFormInput } from '@/core/model/support';
import { navigation } from '@/core/navigation';
import { orderTitle, outcomeText, placedAt } from '@/core/reorder/order-texts';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { Empty, List, useFetched, Waiting } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = { inputs: SupportFormInput[]; sending: boolean; onPick: (order: Id) => void };

/** A guest has no orders to ask for. */
function ordersRequest() {
  const { company, user } = store.getState();
  return company && user ? () => api.fetchOrders({ company: company.id, customer_id: user.id }) : null;
}

const spinnerColour = 'order_history,loading_color';

export function OrderSelectPage({ inputs, sending, onPick }: Props) {
  const { items, retry } = useFetched(ordersRequest());
  const orders = typeof items === 'string' ? items : offeredOrders(items, inputs);

  /** What went wrong on the way is for the delivery partner; only "Something Else" comes back here. */
  const pick = async ({ id, uber_order_id: uberID }: OrderHistoryEntry) => {
    if (!uberID || (await navigation.ask('orderHelp', { uberID }))) onPick(id);
  };

  if (sending) return <Waiting colorKey={spinnerColour} />;
  return (
    <List
      items={orders}
      onRetry={retry}
      empty={<Empty icon="receipt" text="There are currently no orders to show" />}
      loadingColorKey={spinnerColour}
      renderItem={({ item, index }) => (
        <OrderRow order={item} isFirst={index === 0} isLast={index === orders.length - 1} onPress={() => pick(item)} />
      )}
      style={themed('support,border')}
      contentContainerStyle={themed('order_history,scroll_content_container', styles.list)}
    />
  );
}

type RowProps = { order: OrderHistoryEntry; isFirst: boolean; isLast: boolean; onPress: () => void };

function OrderRow({ order, isFirst, isLast, onPress }: RowProps) {
  const paths = (layer: string) =>
    [layer, isFirst && `${layer}_first_item`, isLast && `${layer}_last_item`].flatMap((name) =>
      name ? `order_history,order_item,${name}` : [],
    );
  return (
    <Touchable onPress={onPress} style={themed(paths('container'), styles.row)}>
      <View style={themed(paths('inner_container'), styles.inner)}>
        <View style={styles.texts}>
          <Text style={themed('support,button,text', type.strong)}>{orderTitle(order)}</Text>
          <Text style={themed('support,button,text', type.detail)}>{placedAt(order)}</Text>
          <Text style={themed('support,button,text', type.detail)}>{outcomeText(order)}</Text>
        </View>
        <Icon name="angle-right" weight="light" style={themed('account_modal,button,arrow_icon', styles.arrow)} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  list: { ...column, paddingHorizontal: space.large, paddingBottom: space.large + homeBarHeight },
  row: { marginTop: space.small, borderRadius: radius.large, backgroundColor: colours.paper },
  inner: { flexDirection: 'row', alignItems: 'center', gap: space.medium, padding: space.large },
  texts: { flex: 1, gap: space.hair },
  arrow: { fontSize: 20, color: colours.inkSoft },
});
