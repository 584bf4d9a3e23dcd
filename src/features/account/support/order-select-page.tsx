/*
 * Lists the customer's orders so that one can be chosen for a support request. The orders are
 * fetched for the company and customer in the store, narrowed to those the form's inputs offer,
 * and drawn as rows. A press reports the order's id to the form, in some cases only after a help
 * screen has answered.
 */
import { StyleSheet } from 'react-native';
import { offeredOrders } from '@/core/account/support-form';
import { api } from '@/core/backend';
import type { Id } from '@/core/model/id';
import type { OrderHistoryEntry } from '@/core/model/order';
import type { SupportFormInput } from '@/core/model/support';
import { navigation } from '@/core/navigation';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { OrderRow } from '@/features/orders/history/order-row';
import { Empty, List, useFetched, Waiting } from '@/ui/form';
import { column, space } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';

type Props = { inputs: SupportFormInput[]; sending: boolean; onPick: (order: Id) => void };

/** A guest has no orders to ask for. */
function ordersRequest() {
  // Read straight from the store, without a subscription, so a change there doesn't redraw this
  // page by itself.
  const { company, user } = store.getState();
  // Null stands for having nothing to ask; otherwise the request is wrapped in a function, so it
  // isn't sent until that is called.
  return company && user ? () => api.fetchOrders({ company: company.id, customer_id: user.id }) : null;
}

const spinnerColour = 'order_history,loading_color';

export function OrderSelectPage({ inputs, sending, onPick }: Props) {
  const { items, retry } = useFetched(ordersRequest());
  // `items` is a string as long as there is no list; it goes on to the list component unchanged,
  // and only real orders are narrowed.
  const orders = typeof items === 'string' ? items : offeredOrders(items, inputs);

  /** What went wrong on the way is for the delivery partner; only "Something Else" comes back here. */
  const pick = async ({ id, uber_order_id: uberID }: OrderHistoryEntry) => {
    // An order without `uber_order_id` is picked at once. With one, the help screen opens first
    // and a falsy answer picks nothing, leaving the list as it was.
    if (!uberID || (await navigation.ask('orderHelp', { uberID }))) onPick(id);
  };

  // Takes the list away while the form is being sent, so no second order can be picked. It stands
  // after the hook, which has to run at every drawing.
  if (sending) return <Waiting colorKey={spinnerColour} />;
  return (
    <List
      items={orders}
      onRetry={retry}
      empty={<Empty icon="receipt" text="There are currently no orders to show" />}
      loadingColorKey={spinnerColour}
      renderItem={({ item, index }) => (
        <OrderRow
          entry={item}
          isFirst={index === 0}
          isLast={index === orders.length - 1}
          onPress={pick}
          textTheme="support,button,text"
        />
      )}
      style={themed('support,border')}
      contentContainerStyle={themed('order_history,scroll_content_container', styles.list)}
    />
  );
}

const styles = StyleSheet.create({
  list: { ...column, paddingHorizontal: space.large, paddingBottom: space.large + homeBarHeight },
});
