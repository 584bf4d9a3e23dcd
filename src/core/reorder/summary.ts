import { cartEntryPrice } from '@/core/cart/entry-price';
import type { OrderContext } from '@/core/checkout/order-context';
import { variationPrice } from '@/core/customise/price';
import {
  type CartLine,
  type CartModifierEntry,
  type CartProductEntry,
  type DealEntry,
  dealOf,
  halfHalfOf,
  isItemLine,
} from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { readAmount, sumOf } from '@/core/model/money';
import { itemsOf, type OrderHistoryEntry } from '@/core/model/order';
import { priceText } from '@/core/theme/price-text';
import { rebuiltLines, unitsOf } from './lines';
import { type DishMatch, type ItemMatch, matchItem, type OptionMatch } from './menu-match';
import { changes } from './messages';
import { withPastDeals } from './past-deals';

export type SummaryRow = {
  kind: 'item' | 'half' | 'option';
  label: string;
  amount: string;
  /** What it cost then, where that has changed. */
  was?: string;
  isGone?: boolean;
  /** An option that was chosen under the one before it. */
  isNested?: boolean;
};

/** A past order as it would go into the cart today. */
export type Summary = {
  /** The name of the store that the new order goes to. */
  store: string;
  /** One group for each item (with its halves and options) and each deal. */
  groups: SummaryRow[][];
  warnings: string[];
  /** Nothing of the order can be had. */
  isEmpty: boolean;
  /** The present cart with the order's items after its own. */
  cart: CartLine[];
};

type Place = Pick<OrderContext, 'menu' | 'site' | 'promotions' | 'user' | 'now' | 'orderType'> & {
  orderItems?: CartLine[];
};

const soldFor = ({ record }: DishMatch) => readAmount(record.price);

const costsNow = (match: DishMatch) =>
  match.dish && match.variation ? variationPrice(match.dish, match.variation) : soldFor(match);

const hasNewPrice = (match: DishMatch) => costsNow(match) !== soldFor(match);

type Priced = {
  /** The cart's lines for a dish, with its deals: one for each unit. None where it can't be had. */
  lines: CartLine[];
  siteId: Id;
  /** One half of a half & half, which a deal may cover as a whole. */
  half?: { isFree: boolean };
};

/** What each option is in a line of the cart: an entry for each unit, none of which belongs to two options. */
function entriesByOption(options: readonly OptionMatch[], line: CartLine | undefined, isHalf: boolean) {
  let free = (line?.slice(1) ?? []) as CartModifierEntry[];
  const owned = new Map<OptionMatch, CartModifierEntry[]>();
  for (const option of options.flatMap((each) => [each, ...each.nested])) {
    const { record, offer } = option;
    const isIts = ({ id, option_set_id, quantity }: CartModifierEntry) =>
      id === offer?.item.id && option_set_id === offer.set.id && quantity * record.quantity > 0;
    const own = free.filter(isIts).slice(0, Math.abs(unitsOf(option, isHalf)));
    owned.set(option, own);
    free = free.filter((entry) => !own.includes(entry));
  }
  return owned;
}

/** The rows of a dish's options, at what they cost in one unit of it. */
function optionRows(options: readonly OptionMatch[], { lines, siteId, half }: Priced): SummaryRow[] {
  const entries = entriesByOption(options, lines[0], half !== undefined);
  const share = half ? 0.5 : 1;

  const rowOf = (option: OptionMatch, isNested: boolean): SummaryRow => {
    const { record, offer } = option;
    const row = { kind: 'option', isNested, isGone: lines.length === 0 || !offer } as const;
    const units = unitsOf(option, half !== undefined);
    const own = entries.get(option) ?? [];
    const amount = priceText(sumOf(own, (entry) => cartEntryPrice(entry, siteId, half ? 'half' : 'checkout')) * share);
    const name = plainText(record.name);
    if (units <= 0) return { ...row, label: `- ${name}`, amount };

    const was = priceText(readAmount(record.price) * share);
    if (row.isGone) return { ...row, label: `+ ${name}`, amount: was };
    const isFree = own.every(({ charge }) => charge === false);
    const label = half ? `+ ${name}` : `+ ${record.quantity} x ${name}`;
    return { ...row, label, amount, was: isFree || was === amount ? undefined : was };
  };
  return options.flatMap((option) => [rowOf(option, false), ...option.nested.map((each) => rowOf(each, true))]);
}

const labelOf = ({ quantity, name }: DishMatch['record'], isGone: boolean) =>
  `${quantity > 1 && !isGone ? `${quantity} x ` : ''}${plainText(name)}`;

function dishRows(match: DishMatch, priced: Priced): SummaryRow[] {
  const { lines, siteId, half } = priced;
  const { record } = match;
  const kind = half ? 'half' : 'item';
  const isGone = lines.length === 0;
  const label = labelOf(record, isGone);
  const was = priceText(soldFor(match) * record.quantity);
  const options = optionRows(match.options, priced);
  if (isGone) return [{ kind, label, amount: was, isGone }, ...options];

  const isFree = half?.isFree ?? lines.every(([main]) => (main as CartProductEntry).charge === false);
  const cost = half
    ? costsNow(match) * record.quantity
    : sumOf(lines, ([main]) => cartEntryPrice(main, siteId, 'checkout'));
  const showsChange = hasNewPrice(match) && (half || !isFree);
  return [{ kind, label, amount: priceText(isFree ? 0 : cost), was: showsChange ? was : undefined }, ...options];
}

function itemRows(match: ItemMatch, lines: CartLine[], siteId: Id): SummaryRow[] {
  if (!match.halves) return dishRows(match, { lines, siteId });
  const isGone = lines.length === 0;
  const whole = lines[0] && halfHalfOf(lines[0]);
  const half = { isFree: whole?.charge === false };
  return [
    { kind: 'item', label: labelOf(match.record, isGone), amount: '- - -', isGone },
    ...match.halves.flatMap((each, at) => dishRows(each, { lines: whole ? [whole.halves[at]] : [], siteId, half })),
  ];
}

function dealRow({ name, type, price }: DealEntry): SummaryRow {
  const amount = type === 'percentage_discount' ? `-${readAmount(price)}%` : priceText(readAmount(price));
  return { kind: 'item', label: name, amount };
}

export function summaryOf(entry: OrderHistoryEntry, place: Place): Summary {
  const { site, orderItems = [] } = place;
  const items = itemsOf(entry).map((record) => matchItem(record, place));
  const rebuilt = rebuiltLines(items, site);
  const { cart, lostDeals } = withPastDeals(orderItems, rebuilt, entry.order.promotions, place);

  const bound = cart.filter(isItemLine).slice(orderItems.filter(isItemLine).length);
  const linesFor = ({ record }: ItemMatch) => bound.filter((_, at) => rebuilt[at].record === record);
  const known = orderItems.flatMap((line) => dealOf(line)?.uniqueDealID ?? []);
  const deals = cart.flatMap((line) => dealOf(line) ?? []).filter(({ uniqueDealID }) => !known.includes(uniqueDealID));
  const groups = [
    ...items.map((item) => itemRows(item, linesFor(item), site.id)),
    ...deals.map((deal) => [dealRow(deal)]),
  ];

  const warnings = [
    items.flatMap((item) => item.halves ?? item).some(hasNewPrice) && changes.prices,
    groups.flat().some(({ isGone }) => isGone) && changes.products,
    lostDeals && changes.deals,
    items.some(({ record }) => record.notes?.trim()) && changes.notes,
  ].flatMap((warning) => (warning ? `* ${warning}` : []));
  return { store: site.name, groups, warnings, isEmpty: rebuilt.length === 0, cart };
}
