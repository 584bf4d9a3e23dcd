/*
 * Takes a seeded cart through random changes and settles it after each one. The constructor
 * spreads the promotions of randomOrder over up to five stores and settles the first cart. From
 * then on takeStep picks one action, the action replaces the state, and follow derives the
 * context, the settled bill, the order and the cart from it. Each step thus starts from the cart
 * that the last settling left. The actions draw on one seeded dice, so a roll added or moved
 * changes what comes after it.
 */
import { cartAtSite } from '@/core/cart/cart-at-site';
import { linePrice } from '@/core/cart/cart-total';
import { withEditedRow, withoutRow } from '@/core/cart/edited-row';
import { crowdedOut } from '@/core/checkout/deals/crowded-out';
import type { Order } from '@/core/checkout/order';
import { type OrderContext, orderContextOf } from '@/core/checkout/order-context';
import { orderableLines } from '@/core/checkout/orderable-lines';
import { sharePreparedOrder } from '@/core/checkout/prepared-order';
import { type Settled, settle } from '@/core/checkout/settle';
import { type Dish, dishAt, kindOf, onMenu } from '@/core/customise/dish';
import { firstOptions, reopenedOptions } from '@/core/customise/first-options';
import { keptMarks, lineOf, offerMarks, termsOf } from '@/core/customise/line';
import { changeCount, choose, type Options } from '@/core/customise/options';
import { type CartLine, type CartProductEntry, productOf } from '@/core/model/cart';
import { groupCart } from '@/core/model/cart-rows';
import { isSoldOutAt } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { siteById } from '@/core/model/site';
import { nextStep, type Step } from '@/core/offers/next-step';
import { promotionDisabled } from '@/core/offers/reasons-against';
import type { AppState } from '@/core/state/app-state';
import type { Sandbox } from '../sandbox';
import { dice } from './dice';
import { randomOrder, type Size } from './random-order';

/**
 * For tests: Mia with a random cart at checkout, who changes her mind. Each step does to the cart what the app's sheets
 * do; then checkout follows.
 */
export class RandomCustomer {
  /**
   * Replaced as a whole by the actions and by follow, not changed in place. Its orderItems are the
   * cart.
   */
  state: AppState;
  /**
   * Carries the spend and deals of the last settling into the next, so a result depends on the
   * steps before it.
   */
  order: Order;
  /**
   * This and settled get their values in follow, which the constructor calls last; hence the
   * exclamation marks.
   */
  context!: OrderContext;
  /**
   * Until follow runs, this is still the result from before the step; takeStep relies on that for
   * the old amount due.
   */
  settled!: Settled;
  /** Checkout has taken something out, and said so. */
  wasTold = false;
  /** The promotion that the sheets have just let her have. */
  taken?: Promotion;
  /** What it has made the order dearer by, beside what its dish costs. */
  dearerBy = 0;
  /** The price of the dish that came with it, if any. */
  private added = 0;
  private dice: ReturnType<typeof dice>;

  constructor(
    private sandbox: Pick<Sandbox, 'records' | 'clock'>,
    seed: number,
    size: Size,
  ) {
    const { order, state, cart } = randomOrder(sandbox, seed, size);
    // randomOrder has rolled dice(seed) already; another seed keeps her steps from repeating the
    // rolls that made her cart.
    this.dice = dice(seed + 1);
    this.order = order;
    // randomOrder builds its cart at the first site, which therefore has to stay first here and be
    // the selected store.
    const stores = sandbox.records.sites.slice(0, 5);
    // Turns about one in three automatic promotions into chosen ones. This is the only source of
    // chosen promotional_product offers, since randomOrder makes none.
    const judged = state.promotions.map((each) => ({ ...each, automatic: each.automatic && !this.dice.oneIn(3) }));
    // The first store has every promotion at its own price; the others may lack it and ask more. A
    // price of 21.5 becomes 32.25 at the second store and 64.5 at the fifth. A chosen
    // promotional_product whose id leaves 1 when divided by 3, such as 4, has a loyalty_price too.
    const promotions = judged.map((each) => ({
      ...each,
      sites: stores.map(({ id }, at) => ({
        ...each.sites[0],
        id,
        available: at === 0 || !this.dice.oneIn(4),
        price: Number(each.sites[0].price) * (1 + at / 2),
        ...(each.type === 'promotional_product' &&
          !each.automatic &&
          Number(each.id) % 3 === 1 && { loyalty_price: 100 + at }),
      })),
    }));
    this.state = { ...state, sites: stores, promotions, orderItems: cart };
    this.follow();
  }

  get cart() {
    return this.state.orderItems;
  }

  /**
   * Looked up afresh each time, because changeStore can select another store between two calls.
   */
  private get site() {
    const site = siteById(this.state.sites, this.state.selectedStore);
    if (!site) throw new Error('No store is selected');
    return site;
  }

  /** What checkout does after every change. */
  private follow() {
    const context = orderContextOf(this.order, this.state, this.sandbox.clock.seconds());
    if (!context) throw new Error('No store is selected');
    this.context = context;
    // Lines that can't be ordered go first, so that settle works only with what is left.
    const { cart, removed } = orderableLines(this.cart, context);
    this.settled = settle(this.order, context, cart);
    // Has to be read before the order is replaced below, since crowdedOut needs the deals as they
    // stood before this settling.
    const { lastSettled } = this.order.deals;
    const { cart: orderItems, spend, deals } = this.settled;
    // Two things count as telling her: orderableLines removed a line, or crowdedOut finds
    // something between the cart before settling and the one after.
    this.wasTold = removed || crowdedOut(cart, orderItems, { ...context, spend, deals }, lastSettled) !== undefined;
    this.order = { ...this.order, spend, deals };
    this.state = { ...this.state, orderItems };
  }

  /** Returns what the step was, and whether her own dishes may have left the cart by it. */
  takeStep() {
    // Only tapOne sets it, so without this a later step of another kind would still pass for one
    // that took a promotion.
    this.taken = undefined;
    // Only after these may a dish be gone. The steps are arrow properties, so they keep their
    // `this` when called as plain functions and can be compared by identity below.
    const losing = [this.changeStore, this.edit, this.remove];
    // tapPromotion stands twice among six entries, so it comes up in a third of the steps and the
    // others in a sixth each.
    const step = this.dice.oneOf([this.tapPromotion, this.tapPromotion, this.changeOffers, ...losing]);
    // Taken before the step, because follow replaces the bill.
    const { due } = this.settled.bill;
    const told = step();
    this.follow();
    // With 30 due before, a dish of 5 and 33 due after, this is -2: the promotion saved her money.
    // Above zero, it cost more than the dish it brought.
    this.dearerBy = this.taken ? this.settled.bill.due - due - this.added : 0;
    return { told, mayLose: losing.includes(step) };
  }

  private set(orderItems: CartLine[]) {
    this.state = { ...this.state, orderItems };
  }

  /**
   * Starts from the given options and passes over each set half of the time. A set with nothing in
   * stock, or of the kind 'deal', stays as it is; a quantity set moves by one up or down.
   */
  private tapped(dish: Dish, first: Options) {
    const { oneIn, oneOf } = this.dice;
    return dish.sets.reduce((options, set) => {
      if (!oneIn(2) || set.items.length === 0) return options;
      const kind = kindOf(set);
      const inStock = set.items.filter((item) => !isSoldOutAt(item, dish.siteId));
      if (inStock.length === 0) return options;
      if (kind === 'quantity') return changeCount(options, set, oneOf(inStock), oneOf([1, -1]));
      return kind === 'deal' ? options : choose(options, set, oneOf(inStock));
    }, first);
  }

  private tapPromotion = () => {
    // The order is passed as a function, so it is read when asked for. The `finally` ends the
    // sharing even if tapOne throws.
    const end = sharePreparedOrder(() => this.order);
    try {
      return this.tapOne();
    } finally {
      end();
    }
  };

  private tapOne() {
    const { oneOf } = this.dice;
    // A size without promotions leaves nothing to tap, hence the undefined.
    const promotion: Promotion | undefined = oneOf(this.state.promotions);
    if (!promotion || promotionDisabled(promotion, this.state)) return 'tap nothing';
    const place = oneOf(['list', 'banner', 'reward'] as const);
    let step: Step = nextStep(promotion, place, this.state);
    // These two steps only open a sheet, so the step that counts is the one asked for again from
    // within it.
    if (step.to === 'deal' || step.to === 'combo') step = nextStep(promotion, 'deal-sheet', this.state);
    // Stays zero when the promotion goes straight into the cart. takeStep reads it only when taken
    // is set, and that happens after this line.
    this.added = 0;
    if (step.to === 'cart') {
      this.set(step.cart);
      this.taken = promotion;
    }
    if ('products' in step) {
      const marks = offerMarks(step.terms);
      const products = step.products.filter((each) => !isSoldOutAt(each, this.site.id));
      if (products.length === 0) return 'tap what is sold out';
      const dish = dishAt(oneOf(products), this.site.id, step.terms);
      const choice = { variation: oneOf(dish.variations), options: this.tapped(dish, firstOptions(dish)), notes: '' };
      if (!choice.variation) return 'tap what has no size';
      const line = lineOf(dish, choice, termsOf(marks, this.site), marks);
      // Remembered so that takeStep can tell the cost of the dish from what the promotion itself
      // adds.
      this.added = linePrice(line, this.site.id, 'checkout');
      this.set([...this.cart, line]);
      this.taken = promotion;
    }
    return `tap ${promotion.name} in ${place}: ${step.to}`;
  }

  private changeStore = () => {
    const site = this.dice.oneOf(this.state.sites);
    const { orderType } = this.state.customerOrderOptions;
    // Keeps her order type if the store has it, else takes the store's first, and keeps the old
    // one if the store lists none.
    const fitting = site.order_types?.find(({ id }) => id === orderType.id) ?? site.order_types?.[0] ?? orderType;
    // The address moves with the store, a hundredth of a degree of longitude from it, whichever
    // store she picks.
    const coords = { lat: Number(site.latitude), lng: Number(site.longitude) + 0.01 };
    const selectedDeliveryDetails = { address: '1 Crown Street', coords };
    this.state = {
      ...this.state,
      selectedStore: String(site.id),
      customerOrderOptions: { ...this.state.customerOrderOptions, orderType: fitting, selectedDeliveryDetails },
    };
    this.set(cartAtSite(this.cart, site, this.state.menu));
    return `go to ${site.name}`;
  };

  private edit = () => {
    const rows = groupCart(this.cart);
    // An empty cart still asks for a number below 1. Row 0 then doesn't exist, and the step ends
    // as 'edit nothing'.
    const row = this.dice.below(Math.max(1, rows.length));
    const opened = rows[row];
    const main = opened && productOf(opened);
    const found = main && onMenu(this.state.menu, main.id);
    if (!found) return 'edit nothing';
    const dish = dishAt(found.product, this.site.id);
    const options = this.tapped(dish, reopenedOptions(dish, opened));
    // Keeps the marks of the opened entry, so that an edited dish doesn't lose its tie to a
    // promotion.
    const marks = { modifiers: found.product.modifiers, ...keptMarks(main as CartProductEntry) };
    const choice = { variation: this.dice.oneOf(dish.variations), options, notes: main.notes };
    const edited = lineOf(dish, choice, termsOf(marks, this.site), marks);
    // Compares with null rather than testing for truth, because randomOrder numbers promotions
    // from 0. A dish from a promotion or paid with points keeps its count; others become one or
    // two.
    const isFixed = (main.promotion_id ?? null) !== null || Boolean(main.loyaltyPointsUsed);
    const quantity = isFixed ? Number(main.quantity) : 1 + this.dice.below(2);
    this.set(withEditedRow(this.cart, opened, row, edited, quantity));
    return `edit ${main.name}`;
  };

  private remove = () => {
    // Picks among grouped rows, not single lines, so like dishes count as one row here.
    const line = this.dice.oneOf(groupCart(this.cart));
    if (!line) return 'remove nothing';
    this.set(withoutRow(this.cart, line));
    return `remove ${line[0].name}`;
  };

  /** The staff change a promotion's price. */
  private changeOffers = () => {
    const promotion: Promotion | undefined = this.dice.oneOf(this.state.promotions);
    // Works on discounts too: -4 becomes -6, so the customer gains, while 21.5 becomes 32.25. A
    // price of 0 stays 0.
    const dearer = (each: Promotion) => ({
      ...each,
      sites: each.sites.map((site) => ({ ...site, price: Number(site.price) * 1.5 })),
    });
    // Finds the promotion by identity, which works because it was picked from this same list.
    const promotions = this.state.promotions.map((each) => (each === promotion ? dearer(each) : each));
    this.state = { ...this.state, promotions };
    return `change ${promotion?.name}`;
  };
}
