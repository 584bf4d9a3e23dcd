import { cartAtSite, notOfferedAt } from '@/core/cart/cart-at-site';
import { chooseSite, refreshSites, selectedSite, setOrderOptions } from '@/core/catalogue/site';
import { plainText } from '@/core/model/character-references';
import { sameId } from '@/core/model/id';
import { listText } from '@/core/model/list-text';
import { isPickup } from '@/core/model/order-type';
import { type Site, siteOrderType } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { withLoader } from '@/core/navigation/loader';
import type { SceneParams } from '@/core/navigation/scenes';
import { withCurrentPrices } from '@/core/promotions/current-prices';
import { filterOrderItems, setOrderTypeData, setTypeFromLastVisit } from '@/core/state/actions';
import { type CustomerOrderOptions, uncheckedContact } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { type SetupDraft, typeUntilSaved } from './draft';
import { typeDataOf } from './order-type-data';

const same = (a: unknown, b: unknown) => JSON.stringify(a ?? null) === JSON.stringify(b ?? null);

/** The order in preparation in its new setup: its contact details are to be checked again, its one-time card is gone. */
export const orderOptionsFor = (
  current: CustomerOrderOptions,
  { orderType, selectedDeliveryDetails }: Pick<CustomerOrderOptions, 'orderType' | 'selectedDeliveryDetails'>,
): CustomerOrderOptions => ({
  paymentType: current.paymentType,
  orderType,
  orderTime: current.orderTime,
  orderTimeType: current.orderTimeType,
  orderNotes: current.orderNotes,
  firstName: current.firstName,
  lastName: current.lastName,
  mobile: current.mobile,
  email: current.email,
  ...uncheckedContact,
  singleUseCardLastFour: '',
  singleUseCardToken: '',
  selectedDeliveryDetails: isPickup(orderType) ? current.selectedDeliveryDetails : selectedDeliveryDetails,
});

/** The order's setup as it stands; null before there is a site. */
export function openDraft(): SetupDraft | null {
  const openingSite = selectedSite();
  const { customerOrderOptions, orderTypeData } = store.getState();
  const { orderType, selectedDeliveryDetails: address = null } = customerOrderOptions;
  if (!openingSite) return null;
  return { chosenType: orderType, address, orderTypeData: orderTypeData ?? {}, openingSite, openingType: orderType };
}

/** Makes a site the draft's. The cart stays as it is until the draft is saved. */
export const moveDraft = (draft: SetupDraft, site: Site) =>
  chooseSite(site, { orderType: typeUntilSaved(site, draft), fetchesMenu: true });

/** Takes the order back to the site that it had. */
export async function dropDraft(draft: SetupDraft) {
  if (!sameId(draft.openingSite.id, store.getState().selectedStore)) await moveDraft(draft, draft.openingSite);
}

/** What the customer must be told when the draft is saved: the selected site doesn't offer all that is in the cart. */
export function removalNotice() {
  const { orderItems, menu } = store.getState();
  const site = selectedSite();
  const names = site ? notOfferedAt(orderItems, site, menu).map(([{ name }]) => plainText(name)) : [];
  if (!site || names.length === 0) return null;
  return {
    title: 'Removed from your order',
    body: `${site.name} doesn't offer ${listText([...new Set(names)], 'or')}.`,
  };
}

/** Stores what the customer chose, all at once. For another address the sites are then fetched, under cover. */
export async function saveOrderSetup(draft: SetupDraft) {
  const site = selectedSite();
  const orderType = site && siteOrderType(site, draft.chosenType);
  if (!site || !orderType) return;
  const { orderItems, menu, promotions, customerOrderOptions: options } = store.getState();

  const typeData = typeDataOf(orderType, draft.orderTypeData);
  store.dispatch(setTypeFromLastVisit(false));
  store.dispatch(
    setOrderTypeData({ ...draft.orderTypeData, ...(typeData.length > 0 && { [orderType.id]: typeData }) }),
  );
  if (orderItems.length > 0) {
    const lines = cartAtSite(orderItems, site, menu);
    store.dispatch(filterOrderItems(lines.map((line) => withCurrentPrices(line, { site, menu, promotions }))));
  }

  const next = orderOptionsFor(options, { orderType, selectedDeliveryDetails: draft.address });
  const movesAddress = !same(next.selectedDeliveryDetails, options.selectedDeliveryDetails);
  const movesSite = !sameId(site.id, draft.openingSite.id);
  // A site that was only looked at may have changed the order's type since the sheet opened.
  const movesType = [draft.openingType, options.orderType].some((type) => !same(orderType, type));
  if (movesSite || movesAddress || movesType) setOrderOptions(next);
  if (movesAddress) await withLoader(refreshSites);
}

/** Asks how and where the customer wants to order. The sheet stores what they chose. */
export const askOrderSetup = async (how: SceneParams<'orderType'> = {}) =>
  (await navigation.ask('orderType', how)) ?? 'cancelled';
