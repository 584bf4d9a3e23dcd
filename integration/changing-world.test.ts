/** @jest-environment node */
import { api } from '@/core/backend';
import { forgetToken } from '@/core/backend/client';
import { refreshSites } from '@/core/catalogue/site';
import { isCheckoutDisabled } from '@/core/checkout/button-disabled';
import { CheckoutSession } from '@/core/checkout/checkout-session';
import { showOrderProblem } from '@/core/checkout/customer-changes';
import { placing } from '@/core/checkout/placing/attempt';
import { sendOwedOrders } from '@/core/checkout/placing/owed-orders';
import { payAtKiosk } from '@/core/checkout/placing/pay-at-kiosk';
import { choosePayment, earlierTryForCart, mayAlreadyBePlaced, placeCart } from '@/core/checkout/placing/place-cart';
import { awaitsConfirmation, withChosenTime } from '@/core/checkout/time/change-time';
import { isPaused } from '@/core/kiosk/hours';
import { readerKey } from '@/core/kiosk/paired-reader';
import { leaveKiosk } from '@/core/kiosk/session';
import type { Customer } from '@/core/model/customer';
import { findById } from '@/core/model/id';
import type { OrderType } from '@/core/model/order-type';
import type { PaymentType } from '@/core/model/payment';
import type { Site } from '@/core/model/site';
import type { Theme } from '@/core/model/theme';
import { navigation } from '@/core/navigation';
import { billedAs } from '@/core/payments/pay';
import type { PaymentSource } from '@/core/payments/payment';
import { plainLine } from '@/core/promotions/promotional-product';
import * as actions from '@/core/state/actions';
import { forgetPending } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { priceText } from '@/core/theme/price-text';
import { serverClock } from '@/core/time/server-clock';
import { appState } from '@/platform/app-state';
import { applePay } from '@/platform/apple-pay';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { inAppBrowser } from '@/platform/in-app-browser';
import { links } from '@/platform/links';
import { push } from '@/platform/push';
import { reports } from '@/platform/reports';
import { deviceStorage } from '@/platform/storage';
import { Events } from '../sandbox/control/events';
import { sandboxForTests } from '../sandbox/for-tests';
import { ids } from '../sandbox/menu';
import { dice } from '../sandbox/ordering/dice';

/**
 * The sandbox runs in the same process as the app here, so its events are handed over through this
 * set and need no connection.
 */
const mockListeners = new Set<(event: object) => void>();

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: { currentUser: () => null, signOut() {} } }));
// A map stands in for the device's storage. Its methods are bound because they are called as
// members of another object and would lose their map.
jest.mock('@/platform/storage', () => {
  const texts = new Map();
  return {
    deviceStorage: { read: texts.get.bind(texts), write: texts.set.bind(texts), remove: texts.delete.bind(texts) },
  };
});
jest.mock('@/platform/sandbox/events', () => ({
  // The kind is not looked at, so each listener hears all events.
  onSandboxEvent: (_kind: string, listener: (event: object) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

const { sandbox, tell, records } = sandboxForTests();

const home = { place_id: 'home', address: 'Home', coords: { lat: -33.88581, lng: 151.20934 } };

/**
 * The special hours below name 6 March, the same day, so closing the store takes effect at once.
 */
const lunch = Date.parse('2040-03-06T12:30:00+11:00');

/** Presses a button on one of the providers' own pages, and answers what the page tells the app. */
async function answerOn(page: string, fields: Record<string, string>) {
  const reply = await fetch(new URL(page, sandbox.url), { method: 'POST', body: new URLSearchParams(fields) });
  // The page hands its answer to the app in a script, and the pattern takes the first argument out
  // of it. Without a match the empty text makes JSON.parse throw, so a page that answers something
  // else ends the journey as a failure.
  return JSON.parse((await reply.text()).match(/postMessage\((.*), '\*'\)/)?.[1] ?? '');
}

/** One customer of a store whose staff, and whose own account, change at any moment. */
class RandomCustomer {
  /**
   * The customer's choices are drawn from this one source, so a seed retells the same story. That
   * holds only while the draws keep their order: one more draw in the middle gives the same seed
   * another story.
   */
  private dice: ReturnType<typeof dice>;
  /** What happened, for whoever has to find out why. */
  diary: string[] = [];
  /** Each message that the customer was shown. */
  told: string[] = [];
  /** The world changed after the money was taken, and before the order arrived. */
  couldNotKnow = false;
  /** "You haven't been charged" wasn't true. */
  wasMisled = false;
  /**
   * Minutes since lunch, kept over all changes so that the clock only goes forward.
   */
  private minutes = 0;
  /**
   * Set in live, once the customer has arrived; press must not be called before.
   */
  private session!: CheckoutSession;

  constructor(
    private seed: number,
    private isKiosk: boolean,
  ) {
    this.dice = dice(seed);
  }

  /** Staff, the clock, or another device of the same customer. */
  private async changeWorld() {
    // Changes go to the sandbox and not into the app's state. The app has to learn of them from an
    // event or by asking, and that is what the test is after.
    const { oneOf, below } = this.dice;
    const store = (changes: object) => tell('records/sites/1', changes);
    const surcharge = { id: 9, name: 'Busy', amount: '5', amount_type: 'percent', dates: [], payment_methods: [] };
    // The first flag stands for orders right away, the second for those at a later time.
    const pause = (asap: boolean, timed: boolean) => store({ status: { pickup: { asap, timed } } });
    // Read anew for each change, because some build on what is left: if the first of three order
    // types goes twice, one remains.
    const { sites } = await records();
    // The keys double as the diary's wording. Their order and number also decide what a seed
    // picks, so a new entry changes the known stories.
    const changes: Record<string, () => Promise<unknown>> = {
      'pickup is paused': () => pause(false, false),
      'pickup is only for later': () => pause(false, true),
      'pickup is resumed': () => pause(true, true),
      'a surcharge comes': () => store({ surcharges: [surcharge] }),
      'no surcharges': () => store({ surcharges: [] }),
      'the store closes': () => store({ hours: { special: { '6 March': { closed: true } } } }),
      'the store opens': () => store({ hours: { special: { '6 March': null } } }),
      'a pizza is dearer': () => tell('price', { site: 1, dish: ids.margherita, more: 1 }),
      'wings are cheaper': () => tell('price', { site: 1, dish: ids.wings, more: -1 }),
      'the first order type goes': () => store({ order_types: sites[0].order_types.slice(1) }),
      // A kiosk takes the cards of its reader, whatever the store takes online.
      'a way to pay goes': () =>
        this.isKiosk ? store({}) : store({ payment_methods: sites[0].payment_methods?.slice(0, below(4)) }),
      'the welcome deal ends': () => tell(`records/promotions/${oneOf(['pasta-monday', 'pizza-pair'])}`, { sites: [] }),
      'points are spent elsewhere': () => tell('earn', { customer: 1, coins: -500 }),
      'delivery is dearer': () =>
        store({ zones: sites[0].zones?.map((zone) => ({ ...zone, price: '9.50', minimum_price: '30' })) }),
      'delivery is paused': () => store({ status: { delivery: { asap: false, timed: false } } }),
      'time passes': () => {
        // Steps add up: 20 and then 70 minutes make 90, which puts the clock at 14:00.
        this.minutes += oneOf([1, 20, 70]);
        return tell('clock', { time: new Date(lunch + this.minutes * 60_000).toISOString() });
      },
    };
    const [what, change] = oneOf(Object.entries(changes));
    // Written before the change is tried, so that a refused one has its remark right beneath.
    this.diary.push(what);
    // Not each change fits each moment. A refusal is noted and the customer goes on.
    await change().catch(() => this.diary.push('(not possible)'));
  }

  /**
   * May bring no change or several in a row. Higher odds make each further one rarer.
   */
  private async maybeChange(odds = 2) {
    while (this.dice.oneIn(odds)) await this.changeWorld();
  }

  /**
   * Runs while a payment page is open, when the app can no longer check anything. A change writes
   * at least one line, so a longer diary means that the world moved, and this excuses a charge
   * without an order.
   */
  private whilePaying = async () => {
    const before = this.diary.length;
    await this.maybeChange(6);
    if (this.diary.length > before) this.couldNotKnow = true;
  };

  /** The app has started, a while ago. */
  private async arrive() {
    const { oneIn, oneOf } = this.dice;
    // The reset comes first, since it would undo the settings that follow, and the records are
    // read only after it.
    await tell('reset', { time: new Date(lunch).toISOString() });
    await tell('reader', { pace: 1 });
    await tell('provider', { provider: this.isKiosk ? 'stripe' : oneOf(['stripe', 'eway']) });
    const { company, sites, menu, promotions, accounts } = await records();
    // At a kiosk there is nobody signed in, and the dice aren't asked. The same seed therefore
    // tells different stories on a phone and at a kiosk.
    const mia = !this.isKiosk && !oneIn(3) && (accounts[0].customer as Customer);
    // This has to agree with the user put into the state below, or the app would see two different
    // people.
    auth.currentUser = () => (mia ? ({ id: mia.firebase_id } as AuthUser) : null);
    const isDelivery = !this.isKiosk && oneIn(3);
    const products = menu.flatMap((category) => category.products ?? []);
    const dishes = [ids.margherita, ids.wings, ids.spaghettiPomodoro];
    // The same dish may be drawn twice. One that the menu doesn't have is left out of the cart.
    const cart = [oneOf(dishes), oneOf(dishes)].flatMap((id) => {
      const product = findById(products, id);
      return product ? [plainLine(product)] : [];
    });
    // Fills the state as a finished start would have left it, with the facts of this moment. They
    // go stale as soon as the world changes, and nothing here renews them.
    for (const step of [
      actions.updateKioskData({
        enabled: this.isKiosk,
        ...(this.isKiosk && { kiosk_id: 1, site_id: 1, terminal_id: 2, stripe_location_id: 'tml_1' }),
      }),
      actions.setTheme({} as Theme),
      actions.setCompany(company),
      actions.setUser(mia),
      actions.setSites(sites),
      actions.setSelectedStore('1'),
      actions.saveMenu(menu),
      actions.setCatalogLastUpdated(lunch / 1000),
      actions.setPromotions(promotions),
      actions.updateCustomerOrderOptions({
        orderType: (isDelivery ? sites[0].order_types[1] : sites[0].order_types[0]) as OrderType,
        selectedDeliveryDetails: isDelivery ? home : null,
      }),
      actions.filterOrderItems(cart),
    ])
      store.dispatch(step);
    // The sandbox lives in 2040. The app has to take over its time before it judges opening hours
    // or the age of the menu.
    await serverClock.ask();
  }

  private source(): PaymentSource {
    const { oneIn, oneOf } = this.dice;
    // A kiosk has no other way to pay, so no draw is made.
    if (this.isKiosk) return { by: 'reader' };
    const { user } = store.getState();
    const saved = user ? user.cards?.[0] : undefined;
    // Guests and customers without a stored card fall through to the other ways.
    if (saved && oneIn(3)) return { by: 'saved', card: saved, code: '987' };
    const card = { number: '4111 1111 1111 1111', expiry: '04 / 45', code: '987' };
    return oneOf<PaymentSource>([{ by: 'card', card }, { by: 'apple_pay' }, { by: 'paypal' }, { by: 'cash' }]);
  }

  /** Answers whether the customer would press again. */
  private async press(): Promise<boolean> {
    const { session } = this;
    const { order } = session;
    const { oneIn, oneOf } = this.dice;
    // Nothing can be pressed beneath the loader.
    while (store.getState().loader.show) await new Promise((resolve) => wait(resolve, 1));
    // Messages of an earlier press are cleared, so whatever stands there afterwards belongs to
    // this one.
    order.set({ message: null, linesRemoved: null });
    // Notes what the customer reads and answers that they would press again. Being stopped without
    // a word is a failure in itself. The diary is written before that check, so the silent step
    // can be found there as "undefined".
    const say = (what: string) => {
      const message = order.get().message ?? order.get().linesRemoved;
      this.told.push(`${message?.title}: ${message?.body}`);
      this.diary.push(`${what}: ${message?.title}: ${message?.body}`);
      expect(message).toBeTruthy();
      return true;
    };
    // A checkout that can't be set up has to say why.
    if (!(await session.isSetUp())) return say('not set up');
    const { figures } = session;
    // With nothing left to buy, the customer leaves.
    if (!figures || store.getState().orderItems.length === 0) return false;
    const isBlocked = isCheckoutDisabled(order.get().time, figures.context, figures.bill);
    // A disabled button ends the visit, except when an earlier attempt may have gone through. Then
    // the customer must still be able to press and learn how it ended.
    if (isBlocked && !mayAlreadyBePlaced(order)) {
      this.diary.push(`disabled: ${order.get().time.closed}`);
      // A missing delivery address explains itself on the screen. In each other case the app has
      // to give a reason for being closed.
      if (!figures.context.address && figures.context.orderType.type === 'delivery') return false;
      expect(order.get().time.closed).toBeTruthy();
      return false;
    }
    // The app has found a problem before any money was asked for. The customer reads it and comes
    // back.
    if (showOrderProblem(session)) {
      const { time } = order.get();
      // When a new time is offered, some customers accept it as it stands. Others press again
      // without doing so, and must not get past it.
      if (awaitsConfirmation(time) && oneIn(2)) order.set({ time: withChosenTime(time, time) });
      return say('stopped');
    }
    // The payment sheet tells of it, and they ask the store first.
    if (!this.isKiosk && earlierTryForCart(order)?.isOtherOrder) return false;
    const source = this.source();
    // The way to pay is chosen before the sum is noted, as the bill may depend on it. The sum is
    // then read from the session again and not from the figures taken earlier.
    choosePayment(order, { type: billedAs(source) as PaymentType, saved: source.by === 'saved' ? source.card : null });
    this.diary.push(`pays ${priceText(session.figures?.bill.total ?? 0)} by ${source.by}`);
    // A reply is lost now and then, and the customer presses again.
    if (oneIn(8)) {
      this.diary.push('the reply is lost');
      // An unanswered order leaves the app without the facts, so one charge without an order is
      // excused from here on.
      this.couldNotKnow = true;
      await tell('misbehave', { path: 'orders.json', how: oneOf(['silent', 'lost']), times: 1 });
    }
    await (this.isKiosk ? payAtKiosk(order) : placeCart(order, source));
    // Without a message the order went through, and there is nothing to press again.
    if (!order.get().message) return false;
    const { charges } = await records();
    const isDenied = order.get().message?.body?.includes("haven't been charged");
    // The message at hand isn't among those told yet, so the charges are held against the earlier
    // ones. If one was never mentioned, saying that nothing was charged is untrue.
    if (isDenied && charges.some(this.isUntold)) this.wasMisled = true;
    return say('refused');
  }

  async live() {
    // Set again for each customer. Spying on the same method a second time swaps the behaviour, so
    // a payment page changes the world of the customer who is paying now and writes into their
    // diary.
    jest.spyOn(applePay, 'pay').mockImplementation(async ({ clientSecret }) => {
      // The world changes between the opening of the sheet and its answer, the stretch in which
      // the app can only wait.
      await this.whilePaying();
      return answerOn(`/apple-pay/sheet?secret=${clientSecret}`, { choice: 'pay' });
    });
    jest.spyOn(inAppBrowser, 'openAuth').mockImplementation(async (page) => {
      await this.whilePaying();
      return answerOn(page, { choice: 'pay' });
    });
    await this.arrive();
    // These changes fall between the start and the checkout, so the app may enter it with old
    // facts.
    await this.maybeChange();
    if (this.isKiosk) {
      // As its home does between two customers.
      await refreshSites();
      // A paused kiosk lets nobody in. No session has begun yet, so there is none to end.
      if (isPaused(store.getState().sites[0] as Site)) return;
    }
    navigation.open('checkout');
    this.session = new CheckoutSession(() => {});
    // The session is begun after the checkout is open and ended in the finally below, whichever
    // way the visit goes.
    this.session.begin();
    const { order } = this.session;
    // Some customers also spend 300 points and 5 of credit. Points may be spent elsewhere in the
    // meantime, which the app has to notice.
    if (store.getState().user && this.dice.oneIn(2))
      order.set({ spend: { ...order.get().spend, points: 300, credit: 5 } });
    try {
      // Five presses are enough for most troubles. As long as the outcome of an order is unknown
      // the customer goes on beyond them, because leaving then would hide whether they paid.
      for (let press = 0; press < 5 || placing.get().at === 'unknown'; press += 1) {
        await this.maybeChange();
        if (!(await this.press())) return;
      }
    } finally {
      this.session.end();
    }
  }

  /**
   * A charge counts as told when any message holds "charged" followed by its price as the app
   * writes it. Only the amount is compared, so one message covers two charges of the same sum.
   */
  private isUntold = ({ amount }: { amount: number }) =>
    !this.told.some((text) => text.includes(`charged ${priceText(amount)}`));

  /** What went wrong for this customer. */
  async complaints() {
    // Looks at the sandbox's books after the visit and not at the app's own view of it.
    const { charges, orders } = await records();
    // Orders with ids up to 2000 are not counted.
    const placed = orders.filter(({ entry }) => Number(entry.id) > 2000).length;
    // Money was taken here, yet no order belongs to it.
    const lost = charges.filter(({ order_id }) => !order_id);
    // One charge without an order is excused if the world changed during payment or a reply was
    // lost. A second is not, nor is keeping silent about the first: with two such charges and no
    // message, an excused customer still has two complaints. Checks that don't apply are false and
    // are filtered out.
    return [
      lost.length > 0 && !this.couldNotKnow && 'paid for an order that the app could have known to be refused',
      lost.length > 1 && 'charged twice',
      placed > 1 && 'got two orders',
      lost.some(this.isUntold) && 'was not told of a charge',
      this.wasMisled && 'was told that nothing was charged',
    ].filter(Boolean);
  }

  /**
   * Used where the customer is put into a text, so a failure comes with the seed and the diary
   * needed to repeat it.
   */
  toString = () => `Seed ${this.seed}\n  ${this.diary.join('\n  ')}`;
}

// Without a stored serial number the kiosk would have no reader to look for.
beforeAll(() => deviceStorage.write(readerKey, 'STRM26138003393'));

/** Each placed order is shown to its customer for a second. */
const wait = globalThis.setTimeout;
/**
 * Uses the timer saved above, since calling the replaced one would never end. Any wait of exactly
 * 1000 ms is cut to none, whatever it is for; others keep their length.
 */
const withoutShowing = ((step: () => void, time?: number) => wait(step, time === 1000 ? 0 : time)) as typeof setTimeout;

beforeEach(() => {
  // Replaced after the sandbox was set up, and before any customer arrives.
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(withoutShowing);
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(reports, 'exception').mockImplementation();
  jest.spyOn(api, 'updateFcmToken').mockResolvedValue();
  jest.spyOn(appState, 'subscribe').mockReturnValue(() => {});
  jest.spyOn(push, 'getToken').mockResolvedValue('device');
  jest.spyOn(links, 'onLink').mockReturnValue(() => {});
  // Put on the prototype, so it holds for each Events object the sandbox makes. The listeners are
  // copied first, as one may leave while being told.
  jest.spyOn(Events.prototype, 'announce').mockImplementation((event) => {
    for (const listener of [...mockListeners]) listener(event);
  });
});

/** More customers by hand: `CUSTOMERS=2000 FIRST=100 npx jest changing-world --selectProjects browser --forceExit`. */
const many = Number(process.env.CUSTOMERS) || 20;
/**
 * Without settings the seeds run from 10 to 29. A FIRST of 0 counts as unset and gives 10 as well.
 */
const first = Number(process.env.FIRST) || 10;

test.each([
  ['on phones', false],
  ['at a kiosk', true],
])(
  'nobody %s pays by facts that the app could have renewed',
  async (_where, isKiosk) => {
    // Complaints are gathered over all seeds, so one run shows each unhappy customer and not just
    // the first.
    const unhappy: string[] = [];
    for (let seed = first; seed < first + many; seed += 1) {
      // Customers follow each other in one process and share its modules. Pending orders, the
      // token and the screens of the last one must not pass to the next.
      forgetPending();
      forgetToken();
      navigation.restart();
      const customer = new RandomCustomer(seed, isKiosk);
      // A crash becomes a text among the complaints, so the books are still checked and the next
      // customers still get their turn.
      const failure = await customer.live().then(
        () => undefined,
        (cause) => `failed: ${cause}`,
      );
      // A kiosk may take the money first and send the order later. Owed orders are sent before the
      // books are checked, or their charges would pass for ones without an order.
      if (isKiosk) {
        leaveKiosk();
        await sendOwedOrders();
      }
      const complaints = [failure, ...(await customer.complaints())].filter(Boolean);
      if (complaints.length > 0) unhappy.push(`${complaints.join(', ')}\n${customer}`);
    }
    // Comparing with an empty list prints each complaint with its diary.
    expect(unhappy).toEqual([]);
  },
  3_600_000,
);
