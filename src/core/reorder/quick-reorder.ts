import { ensureMenu } from '@/core/catalogue/menu';
import { leavePlacing, place, placing } from '@/core/checkout/placing/place-order';
import { unchanged } from '@/core/lifetime/late-reply';
import type { Lifetime } from '@/core/lifetime/lifetime';
import { Watched } from '@/core/lifetime/watched';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Message } from '@/core/model/checkout-message';
import { customerId } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { itemsOf, type OrderHistoryEntry, type OrderItemRecord } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { signedInId } from '@/core/session/customer';
import { signInFirst } from '@/core/session/sign-in-first';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import { counterFor, draftOf, isMessage, type ReorderDraft } from './draft';
import { notFetched } from './messages';
import { reorderPurchase } from './purchase';
import { shortagesOf } from './stock';

/** "gate": the sheets about stock, contact details and the number. "asking": the customer is to confirm the draft. */
export type Reorder =
  | { at: 'ready' | 'gate' }
  | { at: 'preparing' | 'placing'; entry: OrderHistoryEntry }
  | { at: 'asking'; entry: OrderHistoryEntry; draft: ReorderDraft }
  | { at: 'stopped'; message: Message };

async function prepare(entry: OrderHistoryEntry, leftOut: OrderItemRecord[]): Promise<ReorderDraft | Message> {
  const counter = counterFor(entry, store.getState().sites);
  if (isMessage(counter)) return counter;
  const time = (await withRequestTimeout(serverClock.ask())) === true && serverClock.time();
  try {
    return time ? draftOf(entry, leftOut, store.getState(), time) : notFetched;
  } catch (cause) {
    console.warn('A past order could not be rebuilt', cause);
    return notFetched;
  }
}

/** Places past orders with one tap, one at a time. Whoever leaves before it is placing has ordered nothing. */
export class QuickReorder {
  readonly state = new Watched<Reorder>({ at: 'ready' });

  constructor(private life: Lifetime) {
    life.add(leavePlacing);
    // The late answer to an earlier tap may bring the very order that the next one is about to place.
    life.add(placing.subscribe(() => placing.get().at === 'placed' && this.dismiss()));
  }

  async start(entry: OrderHistoryEntry) {
    if (this.state.get().at !== 'ready') return;
    this.state.set({ at: 'gate' });
    if (!(await ensureMenu())) return this.state.set({ at: 'stopped', message: notFetched });
    const leftOut = !this.life.ended && (await this.passGate(entry));
    if (!leftOut || this.life.ended) return this.state.set({ at: 'ready' });

    this.state.set({ at: 'preparing', entry });
    const isWanted = unchanged(this.state.get, () => this.life.ended);
    const draft = await prepare(entry, leftOut);
    if (!isWanted()) return;
    if (isMessage(draft)) this.state.set({ at: 'stopped', message: draft });
    else if (isTruthy('order_history,confirm_before_payment')) this.state.set({ at: 'asking', entry, draft });
    else await this.place(draft);
  }

  confirm = async () => {
    const now = this.state.get();
    if (now.at === 'asking' && !this.life.ended) await this.place(now.draft);
  };

  /** A question or a message is put away. */
  dismiss = () => {
    if (this.state.get().at !== 'placing') this.state.set({ at: 'ready' });
  };

  /** Answers the items that fall away, or nothing where the reorder doesn't go on. */
  private async passGate(entry: OrderHistoryEntry) {
    const { menu, selectedStore } = store.getState();
    const items = itemsOf(entry).map((item) => ({ item, ...shortagesOf(item, menu, selectedStore) }));
    const isShort = items.some(({ messages }) => messages.length > 0);
    if (isShort && !(await navigation.ask('lastOrderModal', { order: entry }, this.life))) return undefined;
    // After a form, money moves only for another tap.
    const asked = await signInFirst(undefined, { absentCounts: 'number' });
    const isComplete = asked && asked.last === 'none';
    return isComplete ? items.filter(({ isBlocked }) => isBlocked).map(({ item }) => item) : undefined;
  }

  private async place(draft: ReorderDraft) {
    if (!sameId(customerId(draft.context.user), signedInId())) return this.dismiss();
    this.state.set({ at: 'placing', entry: draft.entry });
    const end = await place({ by: 'saved', card: draft.card }, reorderPurchase(draft));
    if (end?.at === 'placed' || this.life.ended) return;
    // Each tap is an attempt of its own: after a refusal the next one has a new key.
    leavePlacing();
    this.state.set(end?.message ? { at: 'stopped', message: end.message } : { at: 'ready' });
  }
}
