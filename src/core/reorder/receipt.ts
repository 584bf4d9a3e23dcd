import { plainText } from '@/core/model/character-references';
import type { Category } from '@/core/model/menu';
import { readAmount, roundToCents, sumOf } from '@/core/model/money';
import {
  itemsOf,
  type OrderHistoryEntry,
  type OrderItemRecord,
  type OrderModifierRecord,
  type OrderSideRecord,
} from '@/core/model/order';
import { priceText } from '@/core/theme/price-text';
import { refundStatus, wasDelivered } from './order-texts';
import { filterHiddenModifierItems, listedProduct } from './stock';

export type ReceiptItem = {
  quantity: number;
  name: string;
  options: { text: string; isNested: boolean }[];
  /** What it cost, in money or in points. */
  price?: string;
  points?: number;
};

function optionText({ quantity, name, price }: OrderModifierRecord) {
  if (quantity < 0) return `- ${plainText(name)}`;
  return `+ ${quantity > 1 ? `${quantity} x ` : ''}${plainText(name)} ${readAmount(price) > 0 ? `(${priceText(price)})` : ''}`;
}

const optionsOf = (item: OrderItemRecord | OrderSideRecord, menu: readonly Category[]) =>
  filterHiddenModifierItems(item, listedProduct(item, menu));

/** The names of its halves, each with its options, tell one half & half from another. */
const halfRows = (half: OrderSideRecord, menu: readonly Category[]): ReceiptItem['options'] => [
  { text: plainText(half.name), isNested: false },
  ...optionsOf(half, menu).map(({ quantity, price, ...option }) => ({
    // The record counts an option of a half as half a one, at its whole price.
    text: optionText({ ...option, quantity: quantity * 2, price: readAmount(price) / 2 }),
    isNested: true,
  })),
];

/** What a half & half cost on top of its halves. Surcharges of deals belong to the deal. */
const halfHalfSurcharges = ({ sides, surcharges = [], quantity }: OrderItemRecord) =>
  sides ? sumOf(surcharges, ({ price, promotion }) => (promotion ? 0 : readAmount(price))) * quantity : 0;

/** What a line adds to the receipt. Undefined: it was paid in points. */
function amountOf(item: OrderItemRecord) {
  const { quantity, promotion, line_price, loyalty, price } = item;
  if (promotion && promotion.loyalty_price !== 0) return undefined;
  // A punch card's free dish is recorded at its full price.
  const free = loyalty ? readAmount(price) * quantity : 0;
  return readAmount(line_price) + halfHalfSurcharges(item) - free;
}

export function receiptItem(item: OrderItemRecord, menu: readonly Category[]): ReceiptItem {
  const { quantity, name, promotion } = item;
  const points = readAmount(promotion?.loyalty_price) * quantity;
  const amount = amountOf(item);
  return {
    quantity,
    name: plainText(name),
    options:
      item.sides?.flatMap((half) => halfRows(half, menu)) ??
      optionsOf(item, menu).flatMap((option) => [
        { text: optionText(option), isNested: false },
        ...(option.modifiers ?? []).map((nested) => ({ text: optionText(nested), isNested: true })),
      ]),
    price: amount === undefined ? undefined : priceText(amount),
    points: points > 0 ? points : undefined,
  };
}

export function receiptTotals(entry: OrderHistoryEntry) {
  const { sub_total, credit, delivery_fee, total_price, promotions } = entry.order;
  // The record doesn't say what each promotion took off.
  const listed = sumOf(itemsOf(entry), (item) => amountOf(item) ?? 0);
  const promoted = promotions?.length ? roundToCents(readAmount(sub_total) - listed) : 0;
  const fee = wasDelivered(entry) ? readAmount(delivery_fee) : 0;
  // The record doesn't name the surcharges, the points and the rounding that are in its total.
  const others = roundToCents(readAmount(total_price) - readAmount(sub_total) + readAmount(credit) - fee);
  const rows: [label: string, amount: string | false][] = [
    ['Promotions', promoted !== 0 && priceText(promoted)],
    ['Subtotal', priceText(sub_total)],
    ['Credit', readAmount(credit) > 0 && `-${priceText(readAmount(credit))}`],
    ['Delivery fee', wasDelivered(entry) && (fee === 0 ? 'Free' : priceText(fee))],
    ['Other charges and discounts', others !== 0 && priceText(others)],
    ['Total', priceText(total_price)],
    ['Refunded', refundStatus(entry) !== '' && `-${priceText(readAmount(entry.payment?.amount_refunded) / 100)}`],
  ];
  return rows.filter(([, amount]) => amount !== false);
}
