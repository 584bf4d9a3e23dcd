/*
 * Works out what an order should come to and refuses it when the amounts sent with it disagree.
 * checkTotal passes the order and a Bill to priceOrder, which sums the items through unitPrice,
 * lets dealPrice shift that sum, and only then takes the percentage deals, since those also cover
 * delivery and deal surcharges. The surcharges of the day follow, on the discounted amount, and
 * cash is rounded last. Each step reads the order together with the same Bill and changes neither.
 */
import type { Moment } from 'moment-timezone';
import { findById, type Id, sameId } from '@/core/model/id';
import { isVariation } from '@/core/model/menu';
import { exact, readAmount, roundToCents } from '@/core/model/money';
import type { OrderItemRecord, OrderPayload } from '@/core/model/order';
import type { Promotion } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import { Refusal } from '../refusal';
import { fits } from './deals';
import { allOptions, optionsPrice, sum } from './options';
import { dateKey } from './times';

type Bill = { site: Site; promotions: Promotion[]; time: Moment };

const sitePrice = (promotion: Promotion, site: Site) => readAmount(findById(promotion.sites, site.id)?.price);

/** What one unit costs: removed ingredients pay for added ones where the site swaps them. */
function unitPrice(item: OrderItemRecord, { site, promotions }: Bill) {
  // A free item still charges for its options, because only the dish is set to 0 below; what a
  // combo costs is added once by dealPrice.
  const free = Boolean(item.loyalty) || item.promotion?.charge === false;
  const whole = readAmount(item.price);
  // Half-and-half items return here, before options are counted. A free one keeps only what its
  // price has above half of each side: 22 with sides of 18 and 20 leaves 22 - 9 - 10 = 3.
  if (item.sides) return free ? whole - sum(item.sides.map(({ price }) => readAmount(price) / 2)) : whole;
  const { added, removed } = optionsPrice(item.modifiers);
  // Swapping never brings an item below the price of its dish: 3 added and 5 removed gives 0, not
  // -2.
  const options = site.ingredient_swapping ? Math.max(0, added - removed) : added;
  const promotion = findById(promotions, item.promotion?.id);
  const dish = promotion?.type === 'promotional_product' ? sitePrice(promotion, site) : whole;
  return (free ? 0 : dish) + options;
}

const halvesSurcharges = (items: OrderItemRecord[], { site }: Bill) =>
  sum(items.map(({ sides, quantity }) => (sides ? readAmount(site.half_half?.surcharge?.price) * quantity : 0)));

/** An item names one of its deal's surcharges at most, so they are taken from the promotion. */
function dealSurchargesOf(item: OrderItemRecord, { promotions }: Bill) {
  const { surcharges = [], combo_elements = [] } = findById(promotions, item.promotion?.id) ?? {};
  const dishes = item.sides ?? [item];
  const isTarget = (id: Id) =>
    isVariation(dishes[0].variation_id, id) || dishes.some(({ product_id }) => sameId(product_id, id));
  // An order doesn't say which element an item fills: it is the only one that fits, or that of the surcharge named.
  const fitting = combo_elements.flatMap((element, index) => (fits(element, item) ? index : []));
  const named = surcharges.find(({ product_id }) => findById(item.surcharges, product_id));
  // When several elements fit, or none, the index comes from the surcharge the item names, and
  // stays undefined if it names none.
  const element = fitting.length === 1 ? fitting[0] : named?.combo_element_index;
  const due = surcharges.filter(
    ({ targets, combo_element_index: only }) => targets.some(isTarget) && sameId(only ?? element, element),
  );
  // One surcharge of 4 on an item with two sides, ordered three times, gives 4 * 3 / 2 = 6.
  return (sum(due.map(({ price }) => readAmount(price))) * item.quantity) / dishes.length;
}

/**
 * A limit of 0, or none at all, means unlimited, which forReorder relies on.
 */
const capped = (amount: number, { amount_limit = 0 }: Promotion) =>
  amount_limit > 0 ? Math.min(amount, amount_limit) : amount;

/** What a deal changes before percentages are taken; a discount is negative. */
function dealPrice(promotion: Promotion, number: unknown, items: OrderItemRecord[], bill: Bill) {
  const price = sitePrice(promotion, bill.site);
  if (promotion.application_level === 'product') {
    const line = items.find((item) =>
      [item, ...allOptions(item.modifiers)].some((each) => each.promotion?.number === number),
    );
    // The deal covers one unit whatever the quantity. If no item or option carries its number, the
    // base is 0 and nothing can be taken off.
    const base = line ? unitPrice(line, bill) : 0;
    const discount = promotion.type === 'percentage_discount' ? (base * price) / 100 : -price;
    // On a base of 20, a fixed price of -5 gives -5, while -30 stops at -20, so the deal takes off
    // no more than the unit costs.
    return -capped(Math.min(discount, base), promotion);
  }
  // Percentages on the whole order count as 0 here because priceOrder takes them later, from a
  // larger amount.
  return promotion.type === 'combo' || promotion.type === 'dollar_discount' ? price : 0;
}

/**
 * Rounds to five cents, the exact middle going down: 10.02 gives 10.00 and 10.03 gives 10.05.
 */
const roundedForCash = (total: number) => Math.ceil(20 * total - 0.5) / 20;

/** A reorder is priced without the limits of discounts, and without the surcharges of the day. */
const forReorder = ({ site, promotions, time }: Bill): Bill => ({
  site: { ...site, surcharges: site.surcharges?.filter(({ dates }) => dates.length === 0) },
  promotions: promotions.map((promotion) => ({ ...promotion, amount_limit: 0 })),
  time,
});

/**
 * With items of 30, delivery of 5, deal surcharges of 2 and 10 percent off, the discount is 3.70.
 * A 10 percent surcharge of the day is then 3.33, and the total 31.30 + 3.33 + 2 = 36.63.
 */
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
  // Deals can bring the items down to nothing but not below, so what is left of a deal does not
  // pay for delivery.
  const items = Math.max(0, lines + halvesSurcharges(order.items, bill) + dealt);
  const dealSurcharges = sum(order.items.map((item) => dealSurchargesOf(item, bill)));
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

  const rest = exact(items + delivery - discount - order.loyalty_points / 100 - (order.credit ?? 0));
  // Both kinds of surcharge stay out of the rest, so points and credit that cover the rest make
  // the whole order free, surcharges included.
  const total = rest > 0 ? roundToCents(rest + sum(surcharges) + dealSurcharges) : 0;
  // Cash that rounds to nothing makes a free order.
  const isCash = payment.type === 'cash' || payment.type === 'free';
  const subTotal = items + dealSurcharges - (order.reorder ? discount : 0);
  // A cash total of 2 cents or less rounds to -0, which Math.abs turns into a plain 0.
  return { subTotal, total: isCash ? Math.abs(roundedForCash(total)) : total };
}

/**
 * A difference of one cent passes, two cents do not.
 */
const agrees = (given: number, expected: number) => Math.abs(given - expected) < 0.015;

export function checkTotal(payload: OrderPayload, bill: Bill) {
  const { subTotal, total } = priceOrder(payload, payload.order.reorder ? forReorder(bill) : bill);
  const { sub_total, total_price } = payload.order;
  if (agrees(sub_total, subTotal) && agrees(total_price, total) && agrees(payload.payment.amount, total)) return;
  throw new Refusal('INVALID_TOTAL', `The order comes to $${total.toFixed(2)}, not $${total_price.toFixed(2)}.`);
}
