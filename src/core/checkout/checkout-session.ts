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
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { type Bill, priceOrder } from './money/bill';
import { newOrder, type Order } from './order';
import { type OrderContext, orderContextOf } from './order-context';
import { dropInvalidLines, settleOrder } from './order-steps';
import { isPlacing, leavePlacing, placing } from './placing/place-order';
import { destination, dropUnaffordable, fetchForOrder, setUpFailed, takeOrderTypeOf } from './set-up';
import { settleTime } from './time/settle-time';

export type CheckoutOrder = Order & {
  /** "failed": there never was anything to show. */
  stage: 'loading' | 'shown' | 'failed';
  alerts: SiteAlert[];
  /** The notice of lines that were taken out; it comes before any other message. */
  linesRemoved: Message | null;
};

/** The order as it stands, and what it costs. */
export type Figures = { context: OrderContext; bill: Bill };

/** Answers, each time it is asked, whether any of the values has changed since; at first it has. */
function changesOf(...reads: (() => unknown)[]) {
  let isSame = () => false;
  return () => {
    if (isSame()) return false;
    isSame = unchanged(...reads);
    return true;
  };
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

/** One opening of checkout: it sets the order up, and keeps cart, time and bill right through whatever changes. */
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
        // An attempt may have ended while there was no screen to say so.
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
    this.hasNewCustomer();
    this.hasNewContact();
    this.hasNewSites();
    this.price();
  }

  begin() {
    this.life.add(store.subscribe(this.follow));
    this.life.add(serverClock.subscribe(this.follow));
    this.life.add(placing.subscribe(this.follow));
    this.life.add(placing.subscribe(this.draw));
    this.life.add(leavePlacing);
    this.follow();
  }

  end() {
    this.life.end();
  }

  /** Nothing is taken out of the cart or put into it while the step runs: the customer may only be looking. */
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
    const fetched = await fetchForOrder();
    // For another destination all begins again.
    if (this.life.ended || asked !== destination()) return;

    const held = this.order.get();
    const { site = held.site, alerts = held.alerts, isComplete } = fetched;
    if (fetched.site) takeOrderTypeOf(fetched.site);
    this.setUpFor = { destination: destination(), isComplete };
    const stage = isComplete || held.stage === 'shown' ? 'shown' : 'failed';
    this.order.set({ stage, alerts, site, message: isComplete ? held.message : setUpFailed });
  };

  private hasNewSites = changesOf(...stored('sites'));
  private hasNewCustomer = changesOf(signedInId);
  private hasNewContact = changesOf(() => JSON.stringify(contactOf(store.getState().user)));
  private hasNewOffer = changesOf(() => this.setUpFor, orderTypeId, ...stored('menu', 'promotions', 'user'));
  private hasNewPlace = changesOf(() => this.setUpFor, orderTypeId);

  private pricedBy = [
    ...stored('orderItems', 'promotions', 'menu', 'user', 'company', 'sites', 'selectedStore', 'dealModal'),
    ...stored('customerOrderOptions', 'orderTypeData', 'kioskMode'),
    ...(['site', 'time', 'spend'] as const).map((part) => () => this.order.get()[part]),
    () => Math.floor((serverClock.time() ?? 0) / 60),
  ];
  private isUnsettled = changesOf(() => this.setUpFor, ...this.pricedBy);
  private isUnpriced = changesOf(...this.pricedBy);

  /** Runs after every change but its own. */
  private follow = () => {
    if (this.isFollowing || this.life.ended) return;
    this.isFollowing = true;
    try {
      // A kiosk's checkout lies beneath its thanks, and mustn't fill the next customer's cart.
      if (!isPlacing() && !navigation.isOpen('kioskOrderConfirmation')) this.keepUp();
    } finally {
      this.isFollowing = false;
    }
    if (this.price()) this.draw();
  };

  private keepUp() {
    const { order } = this;
    if (this.hasNewSites()) order.set({ site: null });
    if (this.hasNewCustomer()) order.set({ card: { saved: null } });
    if (this.hasNewContact()) order.set({ contact: customersContact(order.get().contact) });
    if (this.pauses > 0 || order.get().stage === 'failed') return;
    if (this.setUpFor?.destination !== destination()) {
      if (!isEmpty()) void this.setupCheckout();
      else if (order.get().stage === 'loading') order.set({ stage: 'shown' });
      return;
    }

    if (this.hasNewOffer()) {
      const linesRemoved = dropInvalidLines(order.get());
      if (linesRemoved) order.set({ linesRemoved });
      dropUnaffordable();
    }
    const context = this.hasNewPlace() && !isEmpty() && orderContextOf(order.get(), store.getState());
    if (context) {
      const { time, message } = settleTime(order.get().time, context);
      order.set({ time, message: order.get().message ?? message ?? null });
    }
    if (this.isUnsettled()) {
      settleOrder(order);
      // What settling wrote is at rest.
      this.isUnsettled();
    }
  }

  /** Answers whether there are new figures. */
  private price() {
    if (!this.isUnpriced()) return false;
    const state = store.getState();
    const context = orderContextOf(this.order.get(), state);
    this.figures = context && { context, bill: priceOrder(state.orderItems, context, this.order.get().spend) };
    return true;
  }
}
