import { isCartEmpty } from '@/core/cart/cart-total';
import { unchanged } from '@/core/lifetime/late-reply';
import { Lifetime } from '@/core/lifetime/lifetime';
import { Live } from '@/core/lifetime/live';
import type { Message } from '@/core/model/checkout-message';
import type { SiteAlert } from '@/core/model/company';
import { type ContactDetails, contactOf } from '@/core/model/contact';
import { navigation } from '@/core/navigation';
import { cover } from '@/core/navigation/loader';
import { signedInId } from '@/core/session/customer';
import { keepTime } from '@/core/setup/kept-time';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { fetchForOrder } from './fetch-for-order';
import { type Bill, priceOrder } from './money/bill';
import { newOrder, type Order } from './order';
import { type OrderContext, orderContextOf } from './order-context';
import { dropInvalidLines, settleOrder, takeSite } from './order-steps';
import { isPlacing, leavePlacing, placing } from './placing/attempt';
import { sharePreparedOrder } from './prepared-order';
import { destination, dropUnaffordable, fetchAlerts, setUpFailed } from './set-up';
import { settleTime } from './time/settle-time';

export type CheckoutOrder = Order & {
  /** "failed": there never was anything to show. */
  stage: 'loading' | 'shown' | 'failed';
  alerts: SiteAlert[];
  /** The notice of lines that were taken out; it comes before any other message. */
  linesRemoved: Message | null;
};

/** What the order is judged and priced by, and what it costs. */
export type Figures = { context: OrderContext; bill: Bill };

/** Some values, and what they were when the session last took note of them. */
class Followed {
  private reads: (() => unknown)[];
  private isSame = () => false;

  constructor(...reads: (() => unknown)[]) {
    this.reads = reads;
  }

  takeNote() {
    this.isSame = unchanged(...this.reads);
  }

  /** Takes note of a change, and answers whether there was one; the first time there always is. */
  noteChange() {
    if (this.isSame()) return false;
    this.takeNote();
    return true;
  }
}

const stored = (...keys: (keyof AppState)[]) => keys.map((key) => () => store.getState()[key]);

const orderTypeId = () => store.getState().customerOrderOptions.orderType.id;

const isEmpty = () => isCartEmpty(store.getState().orderItems);

/** The customer's details, and the order's own where theirs are empty. */
function customersContact(held: ContactDetails): ContactDetails {
  const { user } = store.getState();
  const own = Object.entries(contactOf(user));
  return { ...held, ...Object.fromEntries(user ? own.filter(([, text]) => text !== '') : own) };
}

/** One opening of checkout: it sets the order up, and keeps cart, time and bill up to date with every change. */
export class CheckoutSession {
  readonly order: Live<CheckoutOrder>;
  /** Null without a site. The same object for as long as nothing that it is made of changes. */
  figures: Figures | null = null;

  private life = new Lifetime();
  private setUpFor?: { destination: string; isComplete: boolean };
  private pauses = 0;
  private isFollowing = false;

  constructor(private draw: () => void) {
    const state = store.getState();
    const order = newOrder(state);
    this.order = new Live<CheckoutOrder>(
      {
        ...order,
        contact: state.user ? customersContact(order.contact) : order.contact,
        // An attempt to place the order may have ended while no checkout was open to show its message.
        message: placing.get().message ?? null,
        stage: isEmpty() || inKiosk(state) ? 'shown' : 'loading',
        alerts: [],
        linesRemoved: null,
      },
      () => {
        this.follow();
        draw();
      },
    );
    this.customer.takeNote();
    this.contact.takeNote();
    this.sites.takeNote();
    this.price();
  }

  begin() {
    this.life.add(store.subscribe(this.follow));
    this.life.add(serverClock.subscribe(this.follow));
    this.life.add(placing.subscribe(this.follow));
    this.life.add(placing.subscribe(this.draw));
    this.life.add(leavePlacing);
    this.life.add(sharePreparedOrder(this.order.get));
    this.follow();
  }

  end() {
    keepTime(this.order.get().time);
    this.life.end();
  }

  /** Leaves the cart alone while the step runs: a customer who only looks at another store must lose nothing by it. */
  async whilePaused<T>(step: () => Promise<T>): Promise<T> {
    this.pauses += 1;
    try {
      return await step();
    } finally {
      this.pauses -= 1;
      this.follow();
    }
  }

  /** Whether the order is set up for where it goes; what failed before is tried again. */
  async isSetUp() {
    if (!this.setUpFor?.isComplete) await this.setupCheckout();
    return this.setUpFor?.isComplete === true && !this.life.ended;
  }

  /** Fetches what the order is judged and priced by, under cover. */
  async setupCheckout() {
    if (this.pauses > 0) return;
    const uncover = this.life.add(cover());
    await this.whilePaused(this.fetch);
    uncover();
  }

  private fetch = async () => {
    const asked = destination();
    this.setUpFor = { destination: asked, isComplete: false };
    const [{ site, isComplete }, alerts] = await Promise.all([fetchForOrder(), fetchAlerts()]);
    // The destination has changed meanwhile: `follow` begins anew for the other one.
    if (this.life.ended || asked !== destination()) return;

    const gone = site && (isComplete || site === 'gone') ? takeSite(this.order, site) : undefined;
    this.setUpFor = { destination: destination(), isComplete };
    this.minutes.takeNote();
    const held = this.order.get();
    this.order.set({
      stage: isComplete || held.stage === 'shown' ? 'shown' : 'failed',
      alerts: alerts ?? held.alerts,
      message: gone ?? (isComplete ? held.message : setUpFailed),
    });
  };

  /** Staff may take orders again by now, and a button that can't be pressed would never find out. */
  private async lookAgain() {
    const asked = destination();
    const { site } = await fetchForOrder();
    if (!site || this.life.ended || isPlacing() || this.pauses > 0 || asked !== destination()) return;
    const message = takeSite(this.order, site);
    if (message) this.order.set({ message });
  }

  private sites = new Followed(...stored('sites'));
  private customer = new Followed(signedInId);
  private contact = new Followed(() => JSON.stringify(contactOf(store.getState().user)));
  /** By these it is judged which lines can still be ordered. */
  private offer = new Followed(() => this.setUpFor, orderTypeId, ...stored('menu', 'promotions', 'user'));
  /** Where the order goes: a change lets the order's time be chosen anew. */
  private place = new Followed(() => this.setUpFor, orderTypeId);

  private minute = () => Math.floor((serverClock.time() ?? 0) / 60);
  private minutes = new Followed(this.minute);
  /** By these a store opens, and takes an order that it didn't before. */
  private opening = new Followed(this.minute, () => this.order.get().site);

  private pricedBy = [
    ...stored('orderItems', 'promotions', 'menu', 'user', 'company', 'sites', 'selectedStore', 'dealModal'),
    ...stored('customerOrderOptions', 'orderTypeData', 'kioskMode'),
    ...(['site', 'time', 'spend'] as const).map((part) => () => this.order.get()[part]),
    this.minute,
  ];
  /** With these, promotions, points and credit may change. */
  private settledBy = new Followed(() => this.setUpFor, ...this.pricedBy);
  private figuresBy = new Followed(...this.pricedBy);

  /** Runs after every change, except those that it makes itself. */
  private follow = () => {
    if (this.isFollowing || this.life.ended) return;
    this.isFollowing = true;
    try {
      // Checkout stays mounted under the kiosk's confirmation screen; it mustn't add promotions to the next customer's cart.
      if (!isPlacing() && !navigation.isOpen('kioskOrderConfirmation')) this.keepUp();
    } finally {
      this.isFollowing = false;
    }
    if (this.price()) this.draw();
  };

  /** Brings contact details, lines, time, promotions, points and credit into line with what has changed, in this order. */
  private keepUp() {
    const { order } = this;
    if (this.sites.noteChange()) order.set({ site: null });
    if (this.customer.noteChange()) order.set({ card: { saved: null } });
    if (this.contact.noteChange()) order.set({ contact: customersContact(order.get().contact) });
    if (this.pauses > 0 || order.get().stage === 'failed') return;
    if (this.setUpFor?.destination !== destination()) {
      if (!isEmpty()) void this.setupCheckout();
      else if (order.get().stage === 'loading') order.set({ stage: 'shown' });
      return;
    }

    if (this.offer.noteChange()) {
      const linesRemoved = dropInvalidLines(order.get());
      if (linesRemoved) order.set({ linesRemoved });
      dropUnaffordable();
    }
    const isNewPlace = this.place.noteChange();
    const { closed, proposed } = order.get().time;
    // The store may have opened since. Whoever has confirmed a time keeps it.
    if (this.minutes.noteChange() && closed) void this.lookAgain();
    const isDue = this.opening.noteChange() && (closed || proposed);
    const context = (isNewPlace || isDue) && !isEmpty() && orderContextOf(order.get(), store.getState());
    if (context) {
      const { time, message } = settleTime(order.get().time, context, 'new place');
      order.set({ time, message: order.get().message ?? (isNewPlace && message ? message : null) });
    }
    if (this.settledBy.noteChange()) {
      const linesRemoved = settleOrder(order);
      // A dish that has just left matters more than the deal that left with it.
      if (linesRemoved) order.set({ linesRemoved: order.get().linesRemoved ?? linesRemoved });
      // What settling itself has changed needs no settling.
      this.settledBy.takeNote();
    }
  }

  /** Works out the figures if anything has changed; answers whether it did. */
  private price() {
    if (!this.figuresBy.noteChange()) return false;
    const state = store.getState();
    const context = orderContextOf(this.order.get(), state);
    this.figures = context && { context, bill: priceOrder(state.orderItems, context, this.order.get().spend) };
    return true;
  }
}
