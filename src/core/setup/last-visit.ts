import { setOrderTypeData, setTypeFromLastVisit } from '@/core/state/actions';
import { store } from '@/core/state/store';

/**
 * The customer has left the store where they ordered. Their order type stays, since they may come for the same again,
 * but no longer keeps them from the others; a table, and whatever else it asks for, is asked for anew.
 */
export function endLastVisit() {
  store.dispatch(setOrderTypeData(null));
  store.dispatch(setTypeFromLastVisit(true));
}
