import type { OrderContext } from '@/core/checkout/order-context';
import { optionPrice, priceDish, variationPrice } from '@/core/customise/price';
import { type CartLine, type DealEntry, dealOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { findById } from '@/core/model/id';
import { readAmount, roundToCents, sumOf } from '@/core/model/money';
import { itemsOf, type OrderHistoryEntry, type PromotionReference } from '@/core/model/order';
import { entriesOf, validLines } from './lines';
import { type DishMatch, type ItemMatch, matchItem, type OptionMatch } from './menu-match';
import { withPastDeals } from './past-deals';

export type SummaryRow = {
  kind: 'item' | 'half' | 'option';
  label: string;
  amount: string;
  /** What it cost then, where that has changed. */
  was?: string;
  isGone?: boolean;
};

/** A past order as it would go into the cart today. */
export type Summary = {
  /** One group for each item (with its halves and options) and each deal. */
  groups: SummaryRow[][];
  warnings: string[];
  lines: CartLine[];
  deals: DealEntry[];
};

type Place = Pick<OrderContext, 'menu' | 'site' | 'promotions' | 'user'>;
type IsFree = (record: { promotion?: PromotionReference }) => boolean;

const dollars = (amount: number) => `${amount < 0 ? '-' : ''}$${Math.abs(roundToCents(amount)).toFixed(2)}`;

const soldFor = ({ record }: DishMatch) => readAmount(record.price);

const costsNow = (found: DishMatch) =>
  found.dish && found.variation ? variationPrice(found.dish, found.variation) : soldFor(found);

const hasNewPrice = (found: DishMatch) => costsNow(found) !== soldFor(found);

/** What each option adds to one unit of its dish today: nothing, where the dish includes it. */
function optionPrices({ dish, variation, options }: DishMatch, half: boolean) {
  if (!dish) return [];
  const entries = options.map((option) => entriesOf(option, half));
  const marked = [...priceDish(dish, { variation, options: entries.flat() }, { half }).options];
  return entries.map(({ length }) =>
    sumOf(marked.splice(0, length), (entry) =>
      entry.included || entry.includedModifier ? 0 : optionPrice(dish, variation, entry),
    ),
  );
}

function optionRows(found: DishMatch, isHalf: boolean, isGone: boolean, isFree: IsFree) {
  const prices = optionPrices(found, isHalf);
  const share = isHalf ? 0.5 : 1;
  return found.options.map(({ record, offer }: OptionMatch, at): SummaryRow => {
    const { quantity, swapPrice } = record;
    const name = plainText(record.name);
    const row = { kind: 'option', isGone: isGone || !offer } as const;
    if (quantity <= 0) return { ...row, label: `- ${name}`, amount: dollars(readAmount(swapPrice) * -quantity) };

    const was = dollars(readAmount(record.price) * share);
    if (row.isGone) return { ...row, label: `+ ${name}`, amount: was };
    const label = isHalf ? `+ ${name}` : `+ ${quantity} x ${name}`;
    if (isFree(record)) return { ...row, label, amount: dollars(0) };
    const amount = dollars(prices[at] * share);
    return { ...row, label, amount, was: was === amount ? undefined : was };
  });
}

function dishRows(found: DishMatch, kind: 'item' | 'half', isGone: boolean, isFree: IsFree): SummaryRow[] {
  const { record } = found;
  const was = dollars(soldFor(found) * record.quantity);
  const options = optionRows(found, kind === 'half', isGone, isFree);
  const label = labelOf(record, isGone);
  if (isGone) return [{ kind, label, amount: was, isGone }, ...options];
  const amount = dollars(isFree(record) ? 0 : costsNow(found) * record.quantity);
  const showsChange = hasNewPrice(found) && (kind === 'half' || !isFree(record));
  return [{ kind, label, amount, was: showsChange ? was : undefined }, ...options];
}

const labelOf = ({ quantity, name }: DishMatch['record'], isGone: boolean) =>
  `${quantity > 1 && !isGone ? `${quantity} x ` : ''}${plainText(name)}`;

function itemRows(found: ItemMatch, isFree: IsFree): SummaryRow[] {
  const isGone = !found.isValid;
  if (!found.halves) return dishRows(found, 'item', isGone, isFree);
  return [
    { kind: 'item', label: labelOf(found.record, isGone), amount: '- - -', isGone },
    ...found.halves.flatMap((half) => dishRows(half, 'half', isGone, isFree)),
  ];
}

function dealRow({ name, type, price }: DealEntry): SummaryRow {
  const amount = type === 'percentage_discount' ? `-${readAmount(price)}%` : dollars(readAmount(price));
  return { kind: 'item', label: name, amount };
}

export function summaryOf(entry: OrderHistoryEntry, place: Place): Summary {
  const items = itemsOf(entry).map((record) => matchItem(record, place));
  const lines = validLines(items, place.site);
  const deals = withPastDeals(lines, entry.order.promotions, place).flatMap((line) => dealOf(line) ?? []);
  const isFree: IsFree = ({ promotion }) => promotion?.charge === false && findById(deals, promotion.id) !== undefined;
  const groups = [...items.map((found) => itemRows(found, isFree)), ...deals.map((deal) => [dealRow(deal)])];
  const warnings = [
    items.flatMap((found) => found.halves ?? found).some(hasNewPrice) && '* The prices of some items have changed.',
    groups.flat().some(({ isGone }) => isGone) && '* Some products are no longer available.',
  ].filter((warning) => warning !== false);
  return { groups, warnings, lines, deals };
}

/** The cart with the summary's items after its own, and with those of its deals that go with them all. */
export const cartWith = (cart: readonly CartLine[], { lines, deals }: Summary, place: Place) =>
  withPastDeals([...cart, ...lines], deals, place);
