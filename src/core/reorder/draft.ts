/*
 * Turns an order from the history into a new, fully priced one, or into a message that says why it
 * can't be placed. `draftOf` runs the steps in a fixed order: find the pickup counter, build a
 * context for it, match the old items against today's menu, rebuild cart lines, look for a card,
 * put the past deals back and price the result. The first step that fails returns its message, and
 * nothing is thrown for it. What merely differs from the old order doesn't stop the draft but ends
 * up in `warnings`.
 */
import { brokenRules } from '@/core/checkout/deals/rules';
import { type Bill, priceOrder } from '@/core/checkout/money/bill';
import { type OrderContext, orderContextOf } from '@/core/checkout/order-context';
import type { CartLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Message } from '@/core/model/checkout-message';
import { cardsOf } from '@/core/model/customer';
import type { Category } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { itemsOf, type OrderHistoryEntry, type OrderItemRecord } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import type { SavedCard } from '@/core/model/payment';
import { type Site, siteById } from '@/core/model/site';
import { noMethod } from '@/core/payments/messages';
import { withDiscountsPriced } from '@/core/promotions/deal-binding';
import { withRewards } from '@/core/promotions/punch-cards';
import { isFilled, typeDataOf } from '@/core/setup/order-type-data';
import type { AppState } from '@/core/state/app-state';
import { isSoldAt, restrictionOf, restrictionsAt } from '@/core/time/category-hours';
import { initialOrderTime } from '@/core/time/order-time';
import type { Moment } from '@/core/time/site-time';
import { rebuiltLines } from './lines';
import { type ItemMatch, matchItem } from './menu-match';
import { changes, needsDetails, noCard, noPickup, noProducts, notFetched, siteGone } from './messages';
import { withPastDeals } from './past-deals';
import { isSoldOut } from './stock';

/** A past order as it would be placed now: for pickup at its own site, as soon as possible. */
export type ReorderDraft = {
  entry: OrderHistoryEntry;
  context: OrderContext;
  bill: Bill;
  card: SavedCard;
  /** What the customer must hear before they pay. */
  warnings: string[];
};

/**
 * Tells the two results apart by the `title` key alone, so neither `ReorderDraft` nor `Counter`
 * may get a field of that name.
 */
export const isMessage = (answer: object): answer is Message => 'title' in answer;

type Counter = { site: Site; orderType: OrderType };

/**
 * Looks at the order's own site, whichever store is selected in the app. The old order's type
 * plays no part: a past delivery is also looked up as pickup.
 */
export function counterFor({ site_id }: OrderHistoryEntry, sites: Site[]): Counter | Message {
  const site = siteById(sites, site_id);
  if (!site) return siteGone;
  const orderType = site.order_types?.find(({ type }) => type === 'pickup');
  if (!orderType) return noPickup;
  // A pickup type whose data isn't filled in yet is refused, because a draft has no step that asks
  // for it.
  return isFilled(typeDataOf(orderType)) ? { site, orderType } : needsDetails;
}

/** Providers that can charge a saved card without the customer's help, in order of preference. The backend knows one more than the app. */
const providers = ['square', 'stripe', 'tyro'];

/** The backend prices a reorder without credit, without limits on discounts and without surcharges for certain dates. */
function contextAt({ site, orderType }: Counter, state: AppState, time: number) {
  // A changed copy, so the app's own state keeps its store, order type, credit setting and
  // discount limits.
  const atCounter: AppState = {
    ...state,
    selectedStore: String(site.id),
    customerOrderOptions: { orderType },
    company: state.company && { ...state.company, apply_all_credit: false },
    promotions: state.promotions.map((promotion) => ({ ...promotion, amount_limit: undefined })),
  };
  const context = orderContextOf({ site, time: initialOrderTime }, atCounter, time);
  // With `day` null the bill knows no date. `draftOf` puts the moment back just for checking deal
  // rules.
  return context && { ...context, day: null, kiosk: false };
}

/**
 * Reads the site's restrictions once and returns a test for single categories. A category without
 * a restriction passes at any hour.
 */
const servedAt = (now: Moment, { menu, site }: OrderContext) => {
  const restrictions = restrictionsAt(menu, site.id);
  return ({ id }: Category) => {
    const restriction = restrictionOf(restrictions, id);
    return !restriction || isSoldAt(now, restriction);
  };
};

/**
 * Each scheme gets the cart as the one before left it, so the order of `loyalty` matters. Schemes
 * whose `items` doesn't read as more than 0 are skipped.
 */
const withPunchCards = (lines: CartLine[], { site, user }: OrderContext) =>
  (site.loyalty ?? [])
    .filter(({ items }) => readAmount(items) > 0)
    .reduce((cart, scheme) => withRewards(cart, scheme, user, { most: 1 }), lines);

/** What the new order lacks of an item, or the item itself, where no sheet has told of it. */
function leftOutOf({ record, isValid, dish, options, halves = [] }: ItemMatch, site: Site): string[] {
  const item = plainText(record.name);
  // An item that can't be reordered is named once as a whole, without its options. Otherwise a
  // missing extra reads like "Bacon (Burger)".
  if (!isValid) return [item];
  return [...options, ...halves.flatMap((half) => half.options)]
    .filter((option) => !option.offer && option.record.quantity > 0)
    .filter((option) => !isSoldOut(option.record, dish?.product, site.id))
    .map((option) => `${plainText(option.record.name)} (${item})`);
}

/** `time` is the server's, in Unix seconds. */
export function draftOf(
  entry: OrderHistoryEntry,
  blocked: readonly OrderItemRecord[],
  state: AppState,
  time: number,
): ReorderDraft | Message {
  const counter = counterFor(entry, state.sites);
  if (isMessage(counter)) return counter;
  const context = contextAt(counter, state, time);
  // Without the current moment neither category hours nor deal rules can be judged.
  if (!context?.now) return notFetched;
  const { site, menu, user, now } = context;

  // `inOwnSet` is left out, so an option that has moved to another set of the dish still counts.
  const search = {
    menu,
    site,
    served: servedAt(now, context),
    orderTypeId: counter.orderType.id,
    byOriginalId: true,
  };
  // `includes` compares by identity, so `blocked` must hold the very records that `itemsOf`
  // yields; equal copies would slip through. Blocked items are dropped before matching and so
  // appear in no warning.
  const items = itemsOf(entry)
    .filter((item) => !blocked.includes(item))
    .map((item) => matchItem(item, search));
  // Invalid matches yield no lines here but stay in `items`, from which the warnings are made.
  const rebuilt = rebuiltLines(items, site);
  if (rebuilt.length === 0) return noProducts;
  // If several cards are marked as default, the last one wins.
  const card = cardsOf(user).findLast((each) => each.default);
  if (!card) return noCard;

  // The search runs over `providers`, so a site that lists stripe before square still gets square.
  const provider = providers.find((each) => site.payment_methods?.some(({ type }) => type === each));
  const spend = { points: 0, credit: 0, type: provider ?? 'credit_card' };
  // Nothing is taken off what a punch card makes free.
  const billOf = (cart: CartLine[]) =>
    priceOrder(withDiscountsPriced(withPunchCards(cart, context), site.id), context, spend);
  // Prices the whole trial cart first, since the rules are checked against a bill.
  const allows = (cart: CartLine[]) => brokenRules({ ...context, day: now }, billOf(cart)).length === 0;
  const { cart, lostDeals } = withPastDeals([], rebuilt, entry.order.promotions, context, allows);
  const bill = billOf(cart);
  // Has to wait for the bill: an order that comes to 0 needs no provider.
  if (!provider && bill.total > 0) return noMethod;

  // A set, so that two burgers that both lack bacon are reported once.
  const gone = new Set(items.flatMap((item) => leftOutOf(item, site)));
  const warnings = [
    gone.size > 0 && `No longer available: ${[...gone].join(', ')}`,
    lostDeals && changes.deals,
    items.some(({ record }) => record.notes?.trim()) && changes.notes,
  ].filter((warning) => warning !== false);
  return { entry, context, bill, card, warnings };
}
