/*
 * Turns short notes of what was eaten into full orders that are already over. Each dish is looked
 * up in the menu by bought, and each of its options by chosen, so names and prices are those of
 * the menu and the site; finishedOrder then adds up the lines and writes the entry.
 * createPastOrders does this for the fixed list, and earlierOrders repeats that result further
 * back in time. A dish, size or option that the menu lacks throws instead of giving a half-filled
 * order.
 */
import { findById, type Id } from '@/core/model/id';
import { type Category, isVariation, type Product, siteEntry } from '@/core/model/menu';
import { readAmount, roundToCents } from '@/core/model/money';
import type { OrderItemRecord, OrderModifierRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { ids } from '../menu';
import { coinsFor } from '../ordering/coins';
import { optionsPrice } from '../ordering/options';
import type { Order } from './order';

const day = 24 * 60 * 60;

/** Two o'clock UTC of that day, when Australia's east has lunch. */
const lunchTime = (time: number) => time - (time % day) + 2 * 60 * 60;

/** Options go by their names; "-Pickles" was left out. */
type Dish = { id: number; size?: Id; quantity?: number; options?: string[] };

/**
 * All that finishedOrder needs apart from menu and site. The fee is added to the total whatever
 * the kind, so leave it out where nothing was delivered.
 */
type Finished = {
  id: number;
  customer_id: Id;
  /** Unix seconds. */
  time: number;
  kind: 'pickup' | 'delivery' | 'in_store';
  dishes: Dish[];
  fee?: number;
  notes?: string;
  declined?: boolean;
};

/**
 * The site is an id here and is looked up later; id, customer and time are worked out from the
 * entry's place in the list and its daysAgo.
 */
type Past = Pick<Finished, 'kind' | 'dishes' | 'fee' | 'notes' | 'declined'> & { daysAgo: number; site: Id };

/** What Mia had, oldest first. */
const past: Past[] = [
  {
    daysAgo: 61,
    site: 2,
    kind: 'pickup',
    dishes: [{ id: ids.cheeseburger, options: ['Bacon', '-Pickles'] }, { id: ids.chips }],
  },
  // Hash browns are sold out now.
  {
    daysAgo: 45,
    site: 1,
    kind: 'pickup',
    dishes: [{ id: ids.eggsOnToast, options: ['Poached', 'Hash brown'] }, { id: ids.longBlack }],
  },
  {
    daysAgo: 34,
    site: 1,
    kind: 'in_store',
    dishes: [{ id: ids.flatWhite, size: ids.sizes.large }, { id: ids.cookie }],
  },
  { daysAgo: 20, site: 1, kind: 'pickup', dishes: [{ id: ids.garlicPrawn, quantity: 2 }], declined: true },
  {
    daysAgo: 9,
    site: 1,
    kind: 'delivery',
    dishes: [
      { id: ids.margherita, size: ids.sizes.large, options: ['Fresh chilli'] },
      { id: ids.greekSalad },
      { id: ids.tiramisu, quantity: 2 },
    ],
    fee: 7.5,
    notes: 'Please ring twice.',
  },
  {
    daysAgo: 2,
    site: 1,
    kind: 'pickup',
    dishes: [{ id: ids.latte, quantity: 2, options: ['Oat', '-Full cream'] }, { id: ids.smashedAvocado }],
  },
];

function chosen(option: string, product: Product, site: Site): OrderModifierRecord {
  const name = option.replace(/^-/, '');
  // Takes the first set that has an item of this name. If two sets of a product share a name, the
  // second can't be reached from here.
  const set = product.modifiers?.find(({ items }) => items.some((item) => item.name === name));
  const item = set?.items.find((each) => each.name === name);
  if (!set || !item) throw new Error(`A past order holds ${name}, which ${product.name} doesn't have.`);
  const price = siteEntry(item, site.id)?.price ?? 0;
  // The name still equals the option when no dash was cut off. "Bacon" gives quantity 1,
  // "-Pickles" gives Pickles with quantity -1.
  return { id: item.id, modifier_list_id: set.id, name, quantity: name === option ? 1 : -1, price };
}

const bought = ({ id, size, quantity = 1, options = [] }: Dish, menu: Category[], site: Site): OrderItemRecord => {
  const products = menu.flatMap(({ products }) => products ?? []);
  const product = findById(products, id);
  const sizes = product?.variations ?? [];
  // Without a size the default variation is taken, so a dish whose menu entry has no default must
  // name one.
  const variation = sizes.find((each) => (size === undefined ? each.on_by_default : isVariation(each.id, size)));
  if (!product || !variation) throw new Error(`A past order holds dish ${id}, which the menu doesn't have.`);
  // A variation with no price at this site counts as 0 and doesn't throw.
  const price = siteEntry(variation, site.id)?.price ?? 0;
  const modifiers = options.map((option) => chosen(option, product, site));
  // Options left out can make up for options added, but can't bring the dish below its own price.
  // At 6.00 with 1.00 added and 0.50 removed, two cost (6.00 + 0.50) * 2 = 13.00; with 0.50 added
  // and 1.00 removed, they cost 12.00.
  const { added, removed } = optionsPrice(modifiers);
  return {
    product_id: id,
    variation_id: String(variation.id),
    category_id: product.category_id,
    name: sizes.length > 1 ? `${product.name} - ${variation.name}` : product.name,
    price,
    quantity,
    notes: null,
    surcharges: [],
    modifiers,
    line_price: roundToCents((readAmount(price) + Math.max(0, added - removed)) * quantity),
  };
};

/** An order of dishes as the menu has them, already over. */
export const finishedOrder = (order: Finished, menu: Category[], site: Site): Order => {
  const { id, customer_id, time, kind, dishes, fee = 0, notes = '', declined = false } = order;
  const items = dishes.map((dish) => bought(dish, menu, site));
  // Rounded again after adding, since sums of cents drift in floating point.
  const subTotal = roundToCents(items.reduce((sum, { line_price }) => sum + line_price, 0));
  const total = roundToCents(subTotal + fee);
  const status = declined ? 'DECLINED' : 'COMPLETED';
  // A declined order earns no coins and is refunded in full, in cents: a total of 58.40 gives
  // 5840. The amounts inside `order` are texts with two decimals instead, so a fee of 7.5 reads
  // 7.50.
  return {
    status,
    customer_id,
    idempotency_key: `finished-${id}`,
    reply: { order_id: id, pos_order_id: `T${id}` },
    coinsSpent: 0,
    claimed: [],
    entry: {
      id,
      time,
      order_status: status,
      site_id: site.id,
      site: { name: site.name, address: `${site.address}, ${site.city}` },
      customer:
        kind === 'delivery'
          ? {
              delivery_details: {
                address: '5/88 Devonshire Street, Surry Hills NSW 2010, Australia',
                short_address: '5/88 Devonshire Street',
              },
            }
          : {},
      payment: declined ? { status: 'refunded', amount_refunded: Math.round(total * 100) } : { status: 'paid' },
      uber_order_id: null,
      points_earned: declined ? 0 : coinsFor(total),
      order: {
        type: kind,
        sub_total: subTotal.toFixed(2),
        credit: '0.00',
        delivery_fee: fee.toFixed(2),
        total_price: total.toFixed(2),
        notes,
        promotions: null,
        items,
      },
    },
  };
};

export const createPastOrders = (menu: Category[], sites: Site[], now: number): Order[] =>
  past.flatMap(({ daysAgo, site: siteId, ...order }, number) => {
    const site = findById(sites, siteId);
    // Number is the place in the list, so the ids run from 1001 to 1006, and an entry put in the
    // middle renumbers those after it. The 7 minutes per place keep the times apart: the last
    // order falls at 02:35 UTC. Keep daysAgo at 1 or more, or the time can lie ahead of now.
    const known = { id: 1001 + number, customer_id: 1, time: lunchTime(now - daysAgo * day) + number * 7 * 60 };
    // An order whose site isn't in the list is dropped, and the others keep their ids.
    return site ? [finishedOrder({ ...order, ...known }, menu, site)] : [];
  });

/** The same orders over and over in the days before them, for a long list. */
export function earlierOrders(menu: Category[], sites: Site[], now: number, orderIds: number[]): Order[] {
  // Needs at least one order back when there are ids to fill, because the first one's time is read
  // below.
  const pattern = createPastOrders(menu, sites, now);
  return orderIds.map((id, at) => {
    const order = pattern[at % pattern.length];
    // Counts back from the oldest past order, one day per id. Three ids land 3, 2 and 1 days
    // before it, so the result is oldest first too.
    const time = pattern[0].entry.time - (orderIds.length - at) * day;
    // Only the outer order and its entry are copied. Items, payment and customer are the same
    // objects in each repeat, so changing them in place changes several orders.
    return {
      ...order,
      idempotency_key: `finished-${id}`,
      reply: { order_id: id },
      entry: { ...order.entry, id, time },
    };
  });
}
