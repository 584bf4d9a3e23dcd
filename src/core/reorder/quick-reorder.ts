import { ensureMenu } from '@/core/catalogue/menu';
import { isRefusedAtKiosk } from '@/core/catalogue/site';
import { fetchForOrder } from '@/core/checkout/fetch-for-order';
import { leavePlacing, placing } from '@/core/checkout/placing/attempt';
import { place } from '@/core/checkout/placing/place-order';
import { unchanged } from '@/core/lifetime/late-reply';
import type { Lifetime } from '@/core/lifetime/lifetime';
import { Watched } from '@/core/lifetime/watched';
import type { Message } from '@/core/model/checkout-message';
import { customerId } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { readAmount, roundToCents } from '@/core/model/money';
import { itemsOf, type OrderHistoryEntry, type OrderItemRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { earlierTryText } from '@/core/payments/messages';
import { signedInId } from '@/core/session/customer';
import { signInFirst } from '@/core/session/sign-in-first';
import type { AppState } from '@/core/state/app-state';
import { earlierTryFor } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import { counterFor, draftOf, isMessage, type ReorderDraft } from './draft';
import { madeElsewhere, notFetched, siteGone } from './messages';
import { wasDelivered } from './order-texts';
import { fingerprintOfReorder, reorderPurchase } from './purchase';
import { shortagesOf } from './stock';

/** "gate": sheets about stock, contact details or the mobile number. "asking": the customer confirms the total. */
export type Reorder =
  | { at: 'ready' | 'gate' }
  | { at: 'preparing' | 'placing'; entry: OrderHistoryEntry }
  | { at: 'asking'; entry: OrderHistoryEntry; draft: ReorderDraft; leftOut: OrderItemRecord[] }
  | { at: 'stopped'; message: Message };

const hasNestedOptions = (entry: OrderHistoryEntry) =>
  itemsOf(entry).some(({ modifiers }) => modifiers?.some((option) => option.modifiers?.length));

/**
 * Whether the row shows something else than the customer would get. Prices rise, points or credit may have paid for it
 * then, and what was delivered has to be collected this time.
 */
const differsFromRow = ({ bill, entry }: ReorderDraft) =>
  bill.total > roundToCents(readAmount(entry.order.total_price)) || wasDelivered(entry);

/** With the site as it was fetched a moment ago. */
const atSite = (state: AppState, site: Site | undefined): AppState =>
  site ? { ...state, sites: state.sites.map((each) => (sameId(each.id, site.id) ? site : each)) } : state;

/** An earlier try without an answer may have been paid for, and a tap on any row would then pay for a second meal. */
function withEarlierTry(draft: ReorderDraft | Message): ReorderDraft | Message {
  if (isMessage(draft)) return draft;
  const told = earlierTryFor(fingerprintOfReorder(draft));
  return told ? { ...draft, warnings: [earlierTryText(told), ...draft.warnings] } : draft;
}

/** The order as it would be placed at this moment, at the store that made it. */
async function prepare(entry: OrderHistoryEntry, leftOut: OrderItemRecord[]): Promise<ReorderDraft | Message> {
  const { sites, customerOrderOptions } = store.getState();
  const counter = counterFor(entry, sites);
  if (isMessage(counter)) return counter;
  if (isRefusedAtKiosk(entry.site_id)) return madeElsewhere;
  const { orderType } = counter;
  const { site, isComplete } = await fetchForOrder({
    siteId: counter.site.id,
    options: { ...customerOrderOptions, orderType },
  });
  if (site === 'gone') return siteGone;
  const time = isComplete && serverClock.time();
  try {
    return time ? withEarlierTry(draftOf(entry, leftOut, atSite(store.getState(), site), time)) : notFetched;
  } catch (cause) {
    console.warn('A past order could not be rebuilt', cause);
    return notFetched;
  }
}

/** Places a past order again with one tap. Leaving the screen before the order is sent cancels it. */
export class QuickReorder {
  readonly state = new Watched<Reorder>({ at: 'ready' });

  constructor(private life: Lifetime) {
    life.add(leavePlacing);
    // A late reply may confirm an earlier tap's order: the next tap mustn't place it a second time.
    life.add(placing.subscribe(() => placing.get().at === 'placed' && this.dismiss()));
  }

  /** Takes the next step. The function tells whether the reorder is still at it. */
  private enter(step: Reorder) {
    this.state.set(step);
    return unchanged(this.state.get, () => this.life.ended);
  }

  async start(entry: OrderHistoryEntry) {
    if (this.state.get().at !== 'ready') return;
    const isWaiting = this.enter({ at: 'preparing', entry });
    const hasMenu = await ensureMenu();
    if (!isWaiting()) return;
    if (!hasMenu) return this.state.set({ at: 'stopped', message: notFetched });
    if (hasNestedOptions(entry)) {
      // The request of a reorder has no place for nested options, so this order goes by the cart.
      this.state.set({ at: 'ready' });
      return navigation.open('orderHistoryItem', { order: entry, reorder: true });
    }

    const isAtGate = this.enter({ at: 'gate' });
    const leftOut = await this.passGate(entry);
    if (!isAtGate()) return;
    if (!leftOut) return this.state.set({ at: 'ready' });

    const isWanted = this.enter({ at: 'preparing', entry });
    const draft = await prepare(entry, leftOut);
    if (!isWanted()) return;
    if (isMessage(draft)) this.state.set({ at: 'stopped', message: draft });
    else if (isTruthy('order_history,confirm_before_payment') || draft.warnings.length > 0 || differsFromRow(draft))
      this.state.set({ at: 'asking', entry, draft, leftOut });
    else await this.place(draft);
  }

  confirm = async () => {
    const now = this.state.get();
    if (now.at !== 'asking' || this.life.ended) return;
    const { entry, draft, leftOut } = now;
    // The question may have stood for long.
    await this.place(draft, () => prepare(entry, leftOut));
  };

  /** Closes the question or the message. An order that is being placed goes on. */
  dismiss = () => {
    if (this.state.get().at !== 'placing') this.state.set({ at: 'ready' });
  };

  /** Shows what is out of stock and asks for missing contact details. Returns the items to leave out, or undefined to stop. */
  private async passGate(entry: OrderHistoryEntry) {
    const { menu } = store.getState();
    const items = itemsOf(entry).map((item) => ({ item, ...shortagesOf(item, menu, entry.site_id) }));
    const isShort = items.some(({ messages }) => messages.length > 0);
    if (isShort && !(await navigation.ask('lastOrderModal', { order: entry }, this.life))) return undefined;
    // Nothing is charged right after a form was filled in: the customer taps "Reorder" again.
    const asked = await signInFirst(undefined, { absentCounts: 'number' });
    const isComplete = asked && asked.last === 'none';
    return isComplete ? items.filter(({ isBlocked }) => isBlocked).map(({ item }) => item) : undefined;
  }

  private async place(draft: ReorderDraft, prepareAgain?: () => ReturnType<typeof prepare>) {
    if (!sameId(customerId(draft.context.user), signedInId())) return this.dismiss();
    this.state.set({ at: 'placing', entry: draft.entry });
    const end = await place({ by: 'saved', card: draft.card }, reorderPurchase(draft, prepareAgain));
    if (end?.at === 'placed' || this.life.ended) return;
    // Ends the attempt, so that the next tap gets a new idempotency key.
    leavePlacing();
    this.state.set(end?.message ? { at: 'stopped', message: end.message } : { at: 'ready' });
  }
}
