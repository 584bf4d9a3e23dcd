import { Lifetime } from '@/core/lifetime/lifetime';
import { setDealModal, setProductGroupModal, setStoreInfoModal } from '@/core/state/actions';
import { type AppState, initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { navigation } from '.';

/** A sheet that is asked for by writing a key of the store. */
type AskedSheet<Request> = {
  request: (state: AppState) => Request;
  /** Lays its scene where the key asks for it; resolves when that has gone. */
  lay: (request: Request, life: Lifetime) => Promise<unknown> | null;
  empty: () => void;
};

function follow<Request>({ request, lay, empty }: AskedSheet<Request>) {
  let followed = request(initialState);
  let laid = new Lifetime();
  return store.subscribe(async () => {
    if (request(store.getState()) === followed) return;
    followed = request(store.getState());
    laid.end();
    const life = new Lifetime();
    laid = life;
    const gone = lay(followed, life);
    if (!gone) return;
    await gone;
    if (!life.ended) empty();
  });
}

/** Lays each of these sheets while its key asks, and empties the key when the sheet has gone. Answers how to stop. */
export function layAskedSheets(): () => void {
  const stops = [
    follow({
      request: (state) => state.productGroupModal,
      lay: ({ selectedGroup: group, data }, life) =>
        group && navigation.ask('productGroup', { group, data: data ?? { products: [] } }, life),
      empty: () => store.dispatch(setProductGroupModal(initialState.productGroupModal)),
    }),
    follow({
      request: (state) => state.dealModal,
      lay: ({ selectedDeal, useUpsell, isInCart }, life) =>
        selectedDeal &&
        (useUpsell
          ? navigation.ask('combo', { promotion: selectedDeal }, life)
          : navigation.ask('dealModal', { selectedDeal, isInCart }, life)),
      empty: () => store.dispatch(setDealModal(initialState.dealModal)),
    }),
    follow({
      request: (state) => state.storeInfoModal,
      lay: (request, life) => (request.showStoreConfirmModal ? navigation.ask('storeInfo', request, life) : null),
      empty: () => store.dispatch(setStoreInfoModal(initialState.storeInfoModal)),
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
