import { clearOpeningHours, clearOrderItems, saveMenu, updateCustomerOrderOptions } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { keepOnDevice } from '@/core/state/persistence';
import { store } from '@/core/state/store';
import { deviceStorage } from '@/platform/storage';

/** Brings back what the device remembers. Until onboarding was completed, nothing of an order is kept. */
export const restoreState = () =>
  keepOnDevice(store, deviceStorage, () => {
    if (store.getState().appInstalled) return;
    store.dispatch(updateCustomerOrderOptions(initialState.customerOrderOptions));
    store.dispatch(clearOpeningHours());
    store.dispatch(clearOrderItems());
    store.dispatch(saveMenu([]));
  });
