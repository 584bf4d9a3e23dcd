/*
 * Compares the dishes of an order with the menu as it stands and throws a Refusal at the first
 * thing that doesn't match. checkItems takes the items in turn; a whole dish goes through
 * checkDish and then checkOptions, while an item with sides has both done for its two halves
 * before its own price is judged. The Place is handed down unchanged, so that site, order type and
 * time are the same for the whole order. Nothing is returned or written: an order that passes
 * simply comes back without an error.
 */
import type { Moment } from 'moment-timezone';
import { findById, hasId, type Id } from '@/core/model/id';
import {
  type Category,
  isAvailableAt,
  isSoldOutAt,
  isVariation,
  type MenuSiteEntry,
  type Product,
  siteEntry,
} from '@/core/model/menu';
import { type Amount, readAmount } from '@/core/model/money';
import type { OrderItemRecord, OrderModifierRecord, OrderSideRecord } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { Refusal } from '../refusal';
import { allOptions, optionsPrice, sum } from './options';
import { isServed } from './times';

type Place = { menu: Category[]; site: Site; type: OrderType; time: Moment; isPaid: boolean };
/**
 * The fields that a whole item and a half have in common, so that checkDish and checkOptions serve
 * both.
 */
type Dish = Pick<OrderItemRecord, 'product_id' | 'variation_id' | 'category_id' | 'name' | 'price'>;
type Offered = Parameters<typeof isSoldOutAt>[0];

const invalid = (detail: string) => new Refusal('INVALID_ORDER_ITEM', detail);

/**
 * Prices are compared as whole cents, since sums of fractions are inexact: 0.1 + 0.2 and 0.3 both
 * give 30.
 */
const cents = (amount: Amount | undefined) => Math.round(readAmount(amount) * 100);

const checkPrice = (name: string, paid: Amount, asked: Amount | undefined) => {
  if (cents(paid) !== cents(asked)) throw invalid(`The price of ${name} has changed.`);
};

const checkOffer = (record: Offered, { site, type }: Place, name: string) => {
  const entry = siteEntry(record, site.id);
  // A site switches an order type off with an explicit false; a type that the entry doesn't list
  // passes.
  if (!isAvailableAt(record, site.id) || entry?.order_types?.[String(type.id)] === false) {
    throw invalid(`${name} is no longer on the menu.`);
  }
  if (isSoldOutAt(record, site.id)) throw invalid(`${name} is sold out.`);
};

/** Finds what was ordered, as the menu has it now. */
function checkDish(dish: Dish, place: Place): Product {
  const { menu, site, time, isPaid } = place;
  const category = menu.find(({ products }) => findById(products, dish.product_id));
  const product = findById(category?.products, dish.product_id);
  const variation = product?.variations?.find(({ id }) => isVariation(id, dish.variation_id));
  if (!category || !product || !variation) throw invalid(`${dish.name} is no longer on the menu.`);
  checkOffer(product, place, dish.name);
  checkOffer(variation, place, dish.name);
  // The hours are those of the category that the product names as its own, which may differ from
  // the one it was found in. The latter serves where the menu has no such category.
  const own = findById(menu, product.category_id) ?? category;
  // Who has paid for breakfast gets it, though the order comes late.
  if (!isPaid && !isServed(own, site, time)) throw invalid(`${own.name} isn't served at that time.`);
  checkPrice(dish.name, dish.price, siteEntry(variation, site.id)?.price);
  return product;
}

/**
 * A variation id can join several ids with commas: '3,7' is matched by an override for '3,7', '3'
 * or '7'. The last match wins, and without one the site's plain price holds.
 */
const optionPrice = (entry: MenuSiteEntry | undefined, variation: Id) => {
  const parts = String(variation).split(',');
  const overrides = (entry?.price_overrides ?? []).filter(({ target }) => hasId([variation, ...parts], target));
  return overrides.at(-1)?.price ?? entry?.price;
};

/** Options cost what the menu asks, or nothing where the product or a deal includes them. */
function checkOptions(options: OrderModifierRecord[], dish: Dish, product: Product, covered: boolean, place: Place) {
  const { site } = place;
  // With 2 included, two single options at a price of 0 pass and a third must cost what the menu
  // asks. Under a deal the count is infinite, and taking from it leaves it so.
  let included = covered ? Number.POSITIVE_INFINITY : (product.included_ingredients ?? 0);
  for (const option of allOptions(options)) {
    const set = findById(product.modifiers, option.modifier_list_id);
    const item = findById(set?.items, option.id);
    if (!item) throw invalid(`${option.name} no longer goes with ${dish.name}.`);
    // An option that is taken off has a negative quantity and needn't be on offer, so a sold-out
    // ingredient can still be left out.
    if (option.quantity > 0) checkOffer(item, place, option.name);
    // The default of a swap set is part of the dish.
    if (set?.swap_modifiers && item.on_by_default && cents(option.price) === 0) continue;
    const asked = optionPrice(siteEntry(item, site.id), dish.variation_id);
    // An option that is free on the menu anyway, or is paid for, uses up none of the included ones
    // and goes to checkPrice.
    if (cents(option.price) === 0 && cents(asked) !== 0 && (included > 0 || option.promotion?.charge === false)) {
      included -= option.quantity;
    } else {
      checkPrice(option.name, option.price, asked);
    }
  }
}

/** Two halves cost the average of their dishes, and at most all their options on top. */
function checkHalves(item: OrderItemRecord, halves: OrderSideRecord[], place: Place) {
  if (!place.site.half_half?.enabled || halves.length !== 2) throw invalid(`${item.name} can't be made of halves.`);
  for (const half of halves) checkOptions(half.modifiers, half, checkDish(half, place), true, place);
  // Dishes of 27.50 and 31.00 give 29.25.
  const least = sum(halves.map(({ price }) => readAmount(price) / 2));
  const most = least + sum(halves.map(({ modifiers }) => optionsPrice(modifiers).added));
  const price = readAmount(item.price);
  // Halving an odd number of cents can be rounded either way, hence the cent of leeway. Outside
  // the range the price differs from the least one, so checkPrice throws.
  if (cents(price) < cents(least) - 1 || cents(price) > cents(most) + 1) checkPrice(item.name, price, least);
}

function checkItem(item: OrderItemRecord, place: Place) {
  if (!Number.isInteger(item.quantity) || item.quantity < 1) throw invalid(`How many ${item.name} shall it be?`);
  if (item.sides) return checkHalves(item, item.sides, place);
  const covered = Boolean(item.promotion || item.loyalty);
  checkOptions(item.modifiers, item, checkDish(item, place), covered, place);
}

export function checkItems(items: OrderItemRecord[], place: Place) {
  if (items.length === 0) throw invalid('The order is empty.');
  for (const item of items) checkItem(item, place);
}
