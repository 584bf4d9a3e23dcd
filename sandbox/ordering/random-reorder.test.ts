/** @jest-environment node */
import { orderableLines } from '@/core/checkout/orderable-lines';
import { orderRequest, type PayloadWithoutKey } from '@/core/checkout/request';
import { settle } from '@/core/checkout/settle';
import { type CartLine, halfHalfOf, isItemLine, productOf } from '@/core/model/cart';
import type { Category, MenuSiteEntry, Product } from '@/core/model/menu';
import { withDeal } from '@/core/promotions/apply-deal';
import { draftOf, isMessage } from '@/core/reorder/draft';
import { reorderRequest } from '@/core/reorder/purchase';
import { summaryOf } from '@/core/reorder/summary';
import { initialState } from '@/core/state/app-state';
import type { Order } from '../records/order';
import { Sandbox } from '../sandbox';
import { dice } from './dice';
import { placeOrder } from './place-order';
import { randomDish, randomHalves } from './random-dish';
import { randomOrder } from './random-order';

const sandbox = new Sandbox('http://localhost', false);
sandbox.clock.set('2031-03-04T12:30:00+11:00');

/** A dish with its size, and its options with what was chosen under each. */
const chosenIn = (line: CartLine): string => {
  const [, ...options] = line;
  // Sorted, as the order of options doesn't matter. Two of option 5 read `2*5<`, and one of option
  // 7 under it `1*7<5`. A parent that is null reads like one that is missing.
  const words = options.map(({ quantity, id, parent_id = '' }) => `${quantity}*${id}<${parent_id ?? ''}`).sort();
  const product = productOf(line);
  // A half-and-half is described by its halves, each in the same way as a whole dish.
  return halfHalfOf(line)?.halves.map(chosenIn).join(' & ') ?? `${product?.id}/${product?.selectedVariation} ${words}`;
};
const itemsIn = (cart: readonly CartLine[]) => cart.filter(isItemLine).map(chosenIn).sort();

/** Orders a random cart. `send` places a further order among the same promotions. */
function ordered(seed: number) {
  // No automatic promotions here: those rolled are all chosen ones, which are applied to the
  // dishes further down.
  const size = { lines: 1 + (seed % 7), automatic: 0, chosen: seed % 4 };
  // Only the order and the context are used; the cart that comes with them is passed over for
  // dishes with a wider range of options.
  const { order: random, context: around } = randomOrder(sandbox, seed, size);
  // With this and the zero points and credit below, the total comes from dishes and deals alone,
  // so that a past order and its repeat can be compared.
  const context = { ...around, company: around.company && { ...around.company, apply_all_credit: false } };
  const order = { ...random, spend: { ...random.spend, points: 0, credit: 0 } };
  const { site, promotions } = context;
  // Another seed than randomOrder's, so the dishes don't follow the rolls that made the
  // promotions.
  const throws = dice(seed + 1);
  // Categories limited to certain order types or hours are left out, so a dish isn't lost for a
  // reason that has nothing to do with reordering.
  const menu = context.menu.filter(
    ({ sites, time_restrictions }) => sites.every(({ order_types }) => !order_types) && !time_restrictions?.length,
  );
  const dishes = Array.from({ length: size.lines }, () =>
    throws.oneIn(4) ? randomHalves(menu, site, throws) : randomDish(menu, site, throws),
  );
  // About a third of the dishes come twice, as the same line object, so that repeated dishes are
  // covered as well.
  const twice = dishes.flatMap((line) => (throws.oneIn(3) ? [line, line] : [line]));
  const withDeals = promotions.reduce((lines, deal) => withDeal(lines, deal, site.id) ?? lines, twice);
  const { cart, bill, ...rested } = settle(order, context, orderableLines(withDeals, context).cart);

  const records = { ...sandbox.records, promotions, orders: [] as Order[] };
  const send = (request: PayloadWithoutKey, onMenu: Category[]) => {
    // A new key for each call, so that the repeat counts as a further order and not as the first
    // one sent again.
    const sent = { ...request, payment: { ...request.payment, token: 'card_visa' }, idempotency_key: Math.random() };
    // The spread replaces the menu but keeps the same orders array, which is why the placed order
    // can be read from records.orders below.
    const at = Object.assign(Object.create(sandbox), { records: { ...records, menu: onMenu } });
    placeOrder(at, JSON.parse(JSON.stringify(sent)), structuredClone(records.accounts[0]));
  };
  // Sends the settled spend and deals, which take the place of those the order began with.
  send(orderRequest({ ...order, ...rested }, context, bill), context.menu);
  return { order, context, cart, bill, entry: records.orders[0].entry, send };
}

type Ordered = ReturnType<typeof ordered>;

/** One touch places it, unless it needs the cart or nothing of it is left; answers what was ordered. */
function touched({ context, entry, send }: Ordered, menu: Category[]) {
  // Options under options can't go through one touch here, so such an order isn't sent.
  const hasNested = entry.order.items.some(({ modifiers }) => modifiers.some((option) => option.modifiers?.length));
  const { company, user, promotions, site } = context;
  const state = { ...initialState, company, user, menu, promotions, sites: [site] };
  // Made before the check below, so drafting runs for orders with nested options too, and an error
  // in it fails the seed.
  const draft = draftOf(entry, [], state, sandbox.clock.seconds());
  if (hasNested || isMessage(draft)) return undefined;
  send(reorderRequest(draft), menu);
  // undefined means that nothing was placed; callers have to allow for it.
  return draft.bill.cart;
}

function comesBackTheSame(seed: number) {
  const past = ordered(seed);
  const { order, context, cart, bill, entry } = past;
  // Rebuilds the cart from the stored entry alone and settles it anew; dishes and total must match
  // the first time.
  const again = settle(order, context, summaryOf(entry, context).cart);
  expect(itemsIn(again.cart)).toEqual(itemsIn(cart));
  expect(again.bill.total).toBe(bill.total);
  // If one touch placed nothing, the cart is compared with itself and this passes.
  expect(itemsIn(touched(past, context.menu) ?? cart)).toEqual(itemsIn(cart));
}

/** Some of the menu is sold out, off or dearer than before. */
function changed(menu: Category[], { oneIn }: ReturnType<typeof dice>) {
  // Changes the record in place, and only its first site entry.
  const change = ({ sites }: { sites: MenuSiteEntry[] }) => {
    if (oneIn(20)) sites[0].in_stock = false;
    if (oneIn(20)) sites[0].available = false;
  };
  // A coffee that breakfast lists too is one product.
  const listed = menu.flatMap(({ products }) => products ?? []);
  // The copy keeps these changes out of the sandbox's menu, which later seeds share. By id, each
  // product is changed once, however many categories list it.
  const products = new Map(structuredClone(listed).map((product) => [product.id, product]));
  // `product` is a new object here, but its sites are still the array of the one in the map, so
  // the changes reach the menu returned below.
  for (const { variations = [], modifiers = [], ...product } of products.values()) {
    // Products, sizes and options are each rolled for, so a dish may stay while its size or an
    // option goes.
    for (const record of [product, ...variations, ...modifiers.flatMap(({ items }) => items)]) change(record);
    for (const { sites } of variations) if (oneIn(10)) sites[0].price = Number(sites[0].price) + 1;
  }
  // Every id was collected from this same menu, so the lookup finds a product each time.
  return menu.map((category) => ({
    ...category,
    products: category.products?.map(({ id }) => products.get(id) as Product),
  }));
}

function canBeHadToday(seed: number) {
  const past = ordered(seed);
  const context = { ...past.context, menu: changed(past.context.menu, dice(seed)) };
  // The summary has to leave out by itself what today's menu lacks, so nothing remains for
  // orderableLines to remove.
  expect(orderableLines(summaryOf(past.entry, context).cart, context).removed).toBe(false);
  // The answer isn't needed: placeOrder throws if it refuses the order, and that fails the seed.
  touched(past, context.menu);
}

/**
 * Here a space parts the two numbers: SEEDS='300 50' runs seeds 300 to 349.
 */
const [first, count] = (process.env.SEEDS ?? '0 150').split(' ').map(Number);
const seeds = Array.from({ length: count }, (_, at) => first + at);

test.each([
  ['comes back the same at the same total', comesBackTheSame],
  ['brings back only what today’s menu has', canBeHadToday],
])('a random past order %s', (_, check) => {
  const failures = seeds.flatMap((seed) => {
    try {
      check(seed);
      return [];
    } catch (error) {
      return `${seed}: ${String(error).slice(0, 300)}`;
    }
  });
  expect(failures).toEqual([]);
});
