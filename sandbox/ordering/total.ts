import type { Moment } from 'moment-timezone';
import { findById, sameId } from '@/core/model/id';
import { readAmount, roundToCents } from '@/core/model/money';
import type { OrderItemRecord, OrderPayload } from '@/core/model/order';
import type { Promotion } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import { Refusal } from '../refusal';
import { optionsPrice, sum } from './options';
import { dateKey } from './times';

type Bill = { site: Site; promotions: Promotion[]; time: Moment };

const sitePrice = (promotion: Promotion, site: Site) => readAmount(findById(promotion.sites, site.id)?.price);

/** What one unit costs: removed ingredients pay for added ones where the site swaps them. */
function unitPrice(item: OrderItemRecord, { site, promotions }: Bill) {
  const free = Boolean(item.loyalty) || item.promotion?.charge === false;
  const whole = readAmount(item.price);
  if (item.sides) return free ? whole - sum(item.sides.map(({ price }) => readAmount(price) / 2)) : whole;
  const { added, removed } = optionsPrice(item.modifiers);
  const options = site.ingredient_swapping ? Math.max(0, added - removed) : added;
  const promotion = findById(promotions, item.promotion?.id);
  const dish = promotion?.type === 'promotional_product' ? sitePrice(promotion, site) : whole;
  return (free ? 0 : dish) + options;
}

const surchargesOf = (items: OrderItemRecord[], ofDeals: boolean) =>
  sum(
    items.flatMap((item) =>
      (item.surcharges ?? [])
        .filter(({ promotion }) => Boolean(promotion) === ofDeals)
        .map(({ price, quantity = 1 }) => readAmount(price) * quantity * item.quantity),
    ),
  );

const capped = (amount: number, { amount_limit = 0 }: Promotion) =>
  amount_limit > 0 ? Math.min(amount, amount_limit) : amount;

/** What a deal changes before percentages are taken; a discount is negative. */
function dealPrice(promotion: Promotion, number: unknown, items: OrderItemRecord[], bill: Bill) {
  const price = sitePrice(promotion, bill.site);
  if (promotion.application_level === 'product') {
    const line = items.find((item) => item.promotion?.number === number);
    const base = line ? unitPrice(line, bill) : 0;
    const discount = promotion.type === 'percentage_discount' ? (base * price) / 100 : -price;
    return -capped(Math.min(discount, base), promotion);
  }
  return promotion.type === 'combo' || promotion.type === 'dollar_discount' ? price : 0;
}

const roundedForCash = (total: number) => Math.ceil(20 * total - 0.5) / 20;

function priceOrder({ order, payment }: OrderPayload, bill: Bill) {
  const { site, promotions, time } = bill;
  const deals = (order.promotions ?? []).map(({ id, number }) => {
    const promotion = findById(promotions, id);
    if (!promotion || !findById(promotion.sites, site.id)?.available) {
      throw new Refusal('INVALID_PROMOTION', 'One of your deals is no longer available.');
    }
    return { promotion, number };
  });
  const lines = sum(order.items.map((item) => unitPrice(item, bill) * item.quantity));
  const dealt = sum(deals.map(({ promotion, number }) => dealPrice(promotion, number, order.items, bill)));
  const items = Math.max(0, lines + surchargesOf(order.items, false) + dealt);
  const dealSurcharges = surchargesOf(order.items, true);
  const delivery = readAmount(order.delivery_fee);

  const discounted = items + delivery + dealSurcharges;
  const percentages = deals
    .map(({ promotion }) => promotion)
    .filter(({ type, application_level }) => type === 'percentage_discount' && application_level !== 'product');
  const discount = roundToCents(
    sum(percentages.map((deal) => capped((discounted * sitePrice(deal, site)) / 100, deal))),
  );

  const method = site.payment_methods?.find(({ type }) => type === payment.type);
  const surcharges = (site.surcharges ?? [])
    .filter(
      ({ dates }) => dates.length === 0 || dates.some((date) => date.toLowerCase() === dateKey(time).toLowerCase()),
    )
    .filter(({ payment_methods: ids }) => ids.length === 0 || ids.some((id) => sameId(id, method?.id ?? null)))
    .map(({ amount, amount_type }) =>
      roundToCents(
        amount_type === 'percent' ? ((discounted - discount) * readAmount(amount)) / 100 : readAmount(amount),
      ),
    );

  const rest = items + delivery - discount - order.loyalty_points / 100 - order.credit;
  const total = rest > 0 ? roundToCents(rest + sum(surcharges) + dealSurcharges) : 0;
  return { subTotal: items + dealSurcharges, total: payment.type === 'cash' ? roundedForCash(total) : total };
}

const agrees = (given: number, expected: number) => Math.abs(given - expected) < 0.015;

export function checkTotal(payload: OrderPayload, bill: Bill) {
  const { subTotal, total } = priceOrder(payload, bill);
  const { sub_total, total_price } = payload.order;
  if (agrees(sub_total, subTotal) && agrees(total_price, total) && agrees(payload.payment.amount, total)) return;
  throw new Refusal('INVALID_TOTAL', `The order comes to $${total.toFixed(2)}, not $${total_price.toFixed(2)}.`);
}
