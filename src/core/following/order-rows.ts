import { isPercentageDeal, linePrice } from '@/core/cart/cart-total';
import { cartEntryPrice } from '@/core/cart/entry-price';
import { isHiddenSet } from '@/core/customise/hidden-sets';
import { type CartLine, type CartModifierEntry, halfHalfOf, isRewardLine, productOf } from '@/core/model/cart';
import { asUnit, groupCart } from '@/core/model/cart-rows';
import { plainText, titleCase } from '@/core/model/character-references';
import { creditPhase } from '@/core/model/company';
import { findById, type Id } from '@/core/model/id';
import { readAmount, sumOf } from '@/core/model/money';
import type { ActiveOrder, EarlierTry } from '@/core/model/order';
import { isDelivery } from '@/core/model/order-type';
import { dealSurchargesIn } from '@/core/promotions/deal-surcharges';
import { currencySymbol, priceText } from '@/core/theme/price-text';

/** Equal lines of an order as one row. `points`: what they cost, if points paid for them. */
export type ItemRow = {
  count: number;
  title: string;
  price: string;
  points: number;
  options: { text: string; isNested: boolean }[];
};

function titleOf(line: CartLine) {
  const [{ name }] = line;
  if (isRewardLine(line)) return `Free ${titleCase(name)} Deal`;
  const { variations, selectedVariation } = productOf(line) ?? {};
  const variation = selectedVariation ? findById(variations, selectedVariation)?.name : undefined;
  return titleCase(variation && variation.toLowerCase() !== 'regular' ? `${name} - ${variation}` : name);
}

function optionText(option: CartModifierEntry, siteId: Id, share: number) {
  const price = cartEntryPrice(option, siteId, 'checkout') * share;
  return `${option.quantity > 0 ? '+' : '-'} ${plainText(option.name)}${price === 0 ? '' : ` (${priceText(price)})`}`;
}

const rowsOf = (options: CartModifierEntry[], siteId: Id, share = 1): ItemRow['options'] =>
  options
    .filter(({ is_modifier, option_set_id: id, option_set_name: name }) => is_modifier && !isHiddenSet({ id, name }))
    .map((option) => ({ text: optionText(option, siteId, share), isNested: Boolean(option.parent_option_set_id) }));

/** The names of its halves, each with its options, tell one half & half from another. */
const halfRows = ([half, ...options]: CartLine, siteId: Id): ItemRow['options'] => [
  { text: titleCase(half.name), isNested: false },
  ...rowsOf(options, siteId, 0.5).map((row) => ({ ...row, isNested: true })),
];

/** Percentage discounts are left out: they are listed with the totals. */
export const itemRows = ({ order, site_id }: Pick<ActiveOrder, 'order' | 'site_id'>): ItemRow[] =>
  groupCart(order.filter((line) => !isPercentageDeal(line))).map((group) => {
    const [{ quantity }, ...options] = group;
    const count = Number(quantity);
    const surcharges = sumOf(dealSurchargesIn(order)(group), (each) => readAmount(each.price) * each.quantity);
    return {
      count,
      title: titleOf(group),
      price: priceText((linePrice(asUnit(group), site_id, 'checkout') + surcharges) * count),
      points: readAmount(productOf(group)?.loyaltyPointsUsed) * count,
      options: halfHalfOf(group)?.halves.flatMap((half) => halfRows(half, site_id)) ?? rowsOf(options, site_id),
    };
  });

export function otherTryText({ type, amount, otherDetails }: EarlierTry) {
  const payment = type === 'cash' ? 'to be paid in cash' : 'and is already paid';
  const text = `Your earlier try may have gone through. If so, this order stands at ${priceText(amount)} ${payment}.`;
  const details =
    ' The store may not know what you have changed since: its notes, table or time. Please call to make sure.';
  return otherDetails ? text + details : text;
}

export type OrderTotal = { label: string; amount: string; kind?: 'credit' | 'total' };

/** The order's figures as they were when it was placed. */
export function orderTotals(order: ActiveOrder, company: Parameters<typeof creditPhase>[0]): OrderTotal[] {
  const { discountAmount = 0, deliveryFee = 0, percentageDiscounts = 0, rounding } = order;
  const row = (label: string, amount: string, kind?: OrderTotal['kind']) => ({ label, amount, kind });
  const credit = (phase: ReturnType<typeof creditPhase>) =>
    creditPhase(company) === phase && discountAmount > 0 && row('Credit', priceText(-discountAmount), 'credit');
  return [
    row('Subtotal', priceText(order.subtotalPrice ?? 0)),
    credit('before_delivery_fee'),
    isDelivery(order.orderType) && row('Delivery fee', deliveryFee === 0 ? 'Free' : currencySymbol() + deliveryFee),
    percentageDiscounts > 0 && row('Promotional discount', `-${currencySymbol()}${percentageDiscounts.toFixed(2)}`),
    ...(order.automaticSurcharges ?? []).map(({ data, total }) => row(data.name, priceText(total))),
    credit('after_delivery_fee'),
    !!rounding && row('Rounding', priceText(rounding)),
    row('Total', priceText(order.totalOrderPrice), 'total'),
  ].filter((each) => each !== false);
}
