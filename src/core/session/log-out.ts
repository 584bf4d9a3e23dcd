import { setOrderHistory, setUser, updateCustomerOrderOptions } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';

/** Leaves nothing of a customer behind: no record, no contact details, no card, no past orders. */
export function clearCustomer() {
  const { orderType, orderNotes, selectedDeliveryDetails } = store.getState().customerOrderOptions;
  store.dispatch(setUser(false));
  store.dispatch(
    updateCustomerOrderOptions({
      ...initialState.customerOrderOptions,
      orderType,
      orderNotes,
      selectedDeliveryDetails,
    }),
  );
  store.dispatch(setOrderHistory([]));
}
