import { checkMenuTimeRestrictions } from '@/core/catalogue/category-restrictions';
import { fetchMenu } from '@/core/catalogue/menu';
import { followSite, setOrderOptions, storeSite } from '@/core/catalogue/site';
import { sameId } from '@/core/model/id';
import type { OrderType, OrderTypeDataValue } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { withLoader } from '@/core/navigation/loader';
import { setOrderTypeData, setTypeFromLastVisit, setUserSelectedLocalStore } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { dropKeptTime } from './kept-time';
import { enterOrderSession } from './order-session';
import { orderOptionsFor } from './order-setup';

/**
 * Begins the order that a table's code stands for. Site, type and table are stored at once, so that no late reply can
 * undo what the customer chooses afterwards; at another site the app is covered until its menu has come.
 */
export async function startTableOrder(site: Site, orderType: OrderType, typeData: OrderTypeDataValue[]) {
  enterOrderSession();
  dropKeptTime();
  const { selectedStore, customerOrderOptions } = store.getState();
  const isAnother = !sameId(site.id, selectedStore);
  const options = orderOptionsFor(customerOrderOptions, { orderType, selectedDeliveryDetails: null });

  store.dispatch(setTypeFromLastVisit(false));
  store.dispatch(setOrderTypeData(typeData.length > 0 ? { [orderType.id]: typeData } : {}));
  if (isAnother) storeSite(site, orderType);
  setOrderOptions({ ...options, fromQrLanding: true });
  store.dispatch(setUserSelectedLocalStore(true));
  if (!isAnother) return;

  void checkMenuTimeRestrictions({ fetchTime: true });
  await withLoader(() => Promise.all([fetchMenu(), followSite()]));
}
