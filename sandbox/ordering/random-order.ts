/*
 * Makes a whole checkout situation from one seed. It rolls promotions first, then the customer's
 * items, applies the chosen promotions to them, and puts the cart's surroundings into an app state
 * from which the order and its context follow. All of it draws on one dice in a fixed order, so a
 * new roll anywhere changes what each seed stands for. The items are returned beside the cart, so
 * a caller can compare what was wanted with what the deals made of it.
 */
import { newOrder } from '@/core/checkout/order';
import { orderContextOf } from '@/core/checkout/order-context';
import { dishAt, kindOf } from '@/core/customise/dish';
import { firstOptions } from '@/core/customise/first-options';
import { lineOf, termsOf } from '@/core/customise/line';
import { choose } from '@/core/customise/options';
import type { CartLine } from '@/core/model/cart';
import type { Product } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import { type AppState, initialState } from '@/core/state/app-state';
import { ids } from '../menu';
import type { Sandbox } from '../sandbox';
import { dice } from './dice';
import { randomHalves } from './random-dish';

/**
 * lines counts her own items, before any deal is applied. The other two count promotions: those
 * that apply by themselves and those put into the cart by choice.
 */
export type Size = { lines: number; automatic: number; chosen: number };

/** For tests and measures: Mia's cart at the first site, among promotions that nobody would think of. */
export function randomOrder({ records, clock }: Pick<Sandbox, 'records' | 'clock'>, seed: number, size: Size) {
  const throws = dice(seed);
  const { below, oneIn, oneOf } = throws;
  const [site] = records.sites;
  const categories = [ids.categories.pizza, ids.categories.burgers, ids.categories.drinks];
  // Takes at most five products with variations from each category, since randomLine needs a size
  // to pick.
  const products = records.menu
    .filter(({ id }) => categories.includes(id))
    .flatMap((category) => category.products?.filter(({ variations }) => variations?.length).slice(0, 5) ?? []);

  const randomLine = (product: Product): CartLine => {
    const dish = dishAt(product, site.id);
    // Only sets of the kind 'multiple' that don't swap get an extra, half of the time, and then
    // one item. The coin is thrown last, so other sets use up no roll.
    const extras = dish.sets.filter((set) => kindOf(set) === 'multiple' && !set.swap_modifiers && oneIn(2));
    const options = extras.reduce((chosen, set) => choose(chosen, set, oneOf(set.items)), firstOptions(dish));
    return lineOf(dish, { variation: oneOf(dish.variations), options, notes: '' }, termsOf({}, site));
  };
  // All option ids of one random product; an empty list if it has no modifiers.
  const someOptions = () => oneOf(products).modifiers?.flatMap(({ items }) => items.map(({ id }) => id)) ?? [];

  const element = () => ({ name: 'Item', category_id: [oneOf(categories)], charge: oneIn(4) });
  const surcharges = [1, 2].map((id) => ({
    product_id: id,
    price: id,
    targets: [oneOf(products).id, ids.sizes.large],
  }));
  // The price is rolled once, when the table is built, so promotions from the same row share it.
  // `more` is a function, so that its rolls are new for each promotion. The two
  // promotional_product rows have to stay last, because chosen promotions are drawn without them.
  const kinds: [type: string, price: number, more: () => Partial<Promotion>][] = [
    ['combo', 21.5, () => ({ combo_elements: [element(), element()], surcharges })],
    ['dollar_discount', -4.35, () => ({})],
    ['percentage_discount', 12.5, () => ({ amount_limit: oneOf([0, 6]) })],
    ['dollar_discount', -6, () => ({ application_level: 'product', categories: [oneOf(categories)] })],
    ['percentage_discount', 33, () => ({ application_level: 'product', categories: [oneOf(categories)] })],
    ['dollar_discount', -1, () => ({ application_level: 'product', modifiers: someOptions() })],
    ['free_delivery', 0, () => ({})],
    ['promotional_product', oneOf([0, 2]), () => ({ products: [oneOf(products).id] })],
    ['promotional_product', oneOf([0, 2]), () => ({ categories: [oneOf(categories)] })],
  ];
  // Numbered from 0, the automatic ones first: with two automatic and three chosen, 0 and 1 are
  // automatic and 2 to 4 chosen.
  const promotions = Array.from({ length: size.automatic + size.chosen }, (_, id): Promotion => {
    const automatic = id < size.automatic;
    const [type, price, more] = oneOf(automatic ? kinds : kinds.slice(0, -2));
    // With three lines, a minimum is below 54 and a maximum below 75. They are rolled apart, so a
    // maximum may lie under the minimum. more() comes last, so its fields win over those above it.
    return {
      id,
      name: `${type} ${id}`,
      type,
      automatic,
      sites: [{ id: site.id, available: true, price }],
      minimum: oneIn(3) ? below(size.lines * 18) : null,
      minimum_scope: oneOf(['sub_total', 'total']),
      maximum: oneIn(6) ? below(size.lines * 25) : null,
      maximum_scope: oneOf(['sub_total', 'total']),
      pickup: !oneIn(8),
      delivery: !oneIn(8),
      can_combine: !oneIn(8),
      can_combine_with_credit: !oneIn(6),
      single_use_per_order: !oneIn(3),
      charge_for_modifiers: oneIn(2),
      order_must_contain_item: oneIn(8),
      order_must_contain_products: [String(oneOf(products).id)],
      ...more(),
    };
  });

  // About one item in eight is a half-and-half. It uses the same dice, so its rolls belong to the
  // one sequence.
  const items = Array.from({ length: size.lines }, () =>
    oneIn(8) ? randomHalves(records.menu, site, throws) : randomLine(oneOf(products)),
  );
  // Applies the chosen deals one after another, each to the cart that the last one left. A deal
  // that withDeal can't apply leaves the lines as they are.
  const cart = promotions
    .filter(({ automatic }) => !automatic)
    .reduce((lines, deal) => withDeal(lines, deal, site.id) ?? lines, items);

  // A little to one side of the site or the other, so a delivery address is always close by.
  const coords = { lat: Number(site.latitude), lng: Number(site.longitude) + oneOf([-0.01, 0.01]) };
  const state: AppState = {
    ...initialState,
    company: { ...records.company, apply_all_credit: oneIn(5) },
    user: records.accounts[0].customer,
    sites: [site],
    selectedStore: String(site.id),
    menu: records.menu,
    promotions,
    customerOrderOptions: {
      orderType: oneOf(site.order_types.slice(0, 2)),
      selectedDeliveryDetails: { address: '1 Crown Street', coords },
    },
    orderTypeData: { 2: [{ id: 'contactless', name: '', valid: true, type: 'checkbox', value: true }] },
  };
  // Points are whole numbers below 3000. Credit is rolled in cents: 1234 becomes 12.34. Two times
  // in three each is zero.
  const spend = {
    points: oneIn(3) ? below(3000) : 0,
    credit: oneIn(3) ? below(3000) / 100 : 0,
    type: oneOf(['cash', 'credit_card'] as const),
    free: false,
  };
  const order = { ...newOrder(state), spend };
  // Reads the time from the sandbox's clock, so a test has to set it before calling randomOrder
  // for the result to repeat.
  const context = orderContextOf(order, state, clock.seconds());
  if (!context) throw new Error('The sandbox has no site');
  return { order, context, items, cart, state };
}
