import { unbind } from '@/core/cart/stamps';
import {
  applied,
  atSite,
  bacon,
  burger,
  coffee,
  costing,
  deliveredTo,
  drinks,
  inWords,
  large,
  line,
  meal,
  menuOf,
  onion,
  option,
  pizza,
  promotion,
  type Shop,
  sampleOrder,
  shop,
  tea,
} from '@/core/fixtures/shop';
import { pickup, sampleTime } from '@/core/fixtures/time-context';
import { type CartLine, isItemLine } from '@/core/model/cart';
import { groupCart } from '@/core/model/cart-rows';
import type { Promotion } from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import { crowdedOut } from './deals/crowded-out';
import type { Spend } from './order';
import { settle } from './settle';

const [aBurger, aPizza, aCoffee, aTea] = [burger, pizza, coffee, tea].map((dish) => line(dish));
const auto = (deal: Promotion, more: Partial<Promotion> = {}): Promotion => ({ ...deal, automatic: true, ...more });
const five = promotion('five', 'dollar_discount', -5);
const ten = promotion('ten', 'percentage_discount', 10);
const half = promotion('half', 'percentage_discount', 50, { application_level: 'product', categories: [drinks] });
const freeDelivery = promotion('ride', 'free_delivery', 0);
const freeTea = auto(promotion('gift', 'promotional_product', 0, { products: [tea.id] }));
const freeDrinks = auto(promotion('drink', 'promotional_product', 0, { categories: [drinks] }));
const from = (minimum: number) => ({ minimum, minimum_scope: 'sub_total' });
const needs = (...products: number[]) => ({
  order_must_contain_item: true,
  order_must_contain_products: products.map(String),
});
const punchCard = (count: number): Shop => ({
  site: { loyalty: [{ id: 'card', name: 'Reward', type: 'punchcard', items: 2, categories: [drinks] }] },
  user: { id: 1, loyalty_points: 900, punchcard: [{ id: 'card', count }] },
});
const forPoints = line(coffee, { loyaltyPointsUsed: 300, charge: false });

/** A checkout that is open: each step changes the cart or the shop, and answers what comes to rest. */
function checkout(first: Shop, spend?: Partial<Spend>) {
  let order = sampleOrder(spend);
  return (cart: CartLine[], change: Shop = {}) => {
    const context = shop({ ...first, ...change });
    const settled = settle(order, context, cart);
    order = { ...order, spend: settled.spend, deals: settled.deals };
    const again = settle(order, context, settled.cart);
    for (const part of ['cart', 'spend', 'deals'] as const) expect(again[part]).toBe(settled[part]);
    return { ...settled, told: `${inWords(settled.cart)} = ${settled.bill.total}` };
  };
}

type Case = [name: string, cart: CartLine[], promotions: Promotion[], result: string, shop?: Shop];

describe('the customer’s deals', () => {
  const alone = { ...ten, can_combine: false };
  const twenty = promotion('twenty', 'percentage_discount', 20);
  const once = { ...five, single_use: true };
  const single = { ...five, can_combine: false };
  const digits = (deal: Promotion) => JSON.parse(JSON.stringify(deal).replaceAll('true', '1')) as Promotion;
  const twelve = { ...five, id: pizza.id, single_use_per_order: true };
  const loaded = line(burger, {}, option(bacon), option(onion));
  const less = { application_level: 'product' };
  const baconOff = promotion('less', 'dollar_discount', -2, { ...less, modifiers: [bacon.id] });
  const onionOff = promotion('fewer', 'dollar_discount', -0.5, { ...less, modifiers: [onion.id] });
  const numbered = { ...half, id: coffee.id };

  test.each<Case>([
    ['a combo stays', [aBurger, aCoffee, aTea], [meal], 'Burger:meal Coffee:meal Tea meal = 22'],
    ['of two percentages one stays', [aBurger], [ten, twenty], 'Burger twenty = 12.8'],
    ['what can’t be combined goes', [aBurger], [five, alone], 'Burger five = 11'],
    ['but not for free delivery', [aBurger], [freeDelivery, alone], 'Burger ride ten = 14.4'],
    ['nor where that is delivered', [aBurger], [freeDelivery, alone], 'Burger ten = 18.9', deliveredTo()],
    ['nor twice', [aBurger], [single, single], 'Burger five = 11'],
    ['single use needs a proven number', [aBurger], [once], 'Burger = 16', { user: { id: 1 } }],
    ['also where it comes as a digit', [aBurger], [digits(once)], 'Burger = 16', { user: { id: 1 } }],
    ['and is had once', [aBurger], [{ ...once, claimed: true }], 'Burger = 16'],
    ['one of the items asked for is enough', [aBurger], [{ ...five, ...needs(tea.id, burger.id) }], 'Burger five = 11'],
    ['none is not', [aBurger], [{ ...five, ...needs(tea.id) }], 'Burger = 16'],
    ['free delivery below its minimum', [aBurger], [{ ...freeDelivery, minimum: 20 }], 'Burger = 21', deliveredTo()],
    ['a product is no promotion of its id', [aPizza], [twelve], 'Pizza five = 7'],
    ['two discounts on the options of one dish', [loaded], [baconOff, onionOff], 'Burger less fewer = 17.5'],
    ['a discount finds the product of its id', [aCoffee], [numbered], 'Coffee:21 half = 2.5'],
  ])('%s', (...[, cart, promotions, result, place]) => {
    expect(checkout({ promotions, ...place })(applied(cart, ...promotions)).told).toBe(result);
  });

  test('a combo that loses an item takes another, or goes', () => {
    const step = checkout({ promotions: [meal] });
    const [main, , ...rest] = applied([aBurger, aCoffee, aTea], meal);
    expect(step([main, ...rest]).told).toBe('Burger:meal Tea:meal meal = 18');
    expect(step([main, rest[1]]).cart).toEqual([aBurger]);
  });

  test('it keeps what was picked for it', () => {
    const cart = withDeal([aBurger, aCoffee, aTea], meal, 1, { 1: aTea }) ?? [];
    expect(checkout({ promotions: [meal] })(cart).told).toBe('Burger:meal Coffee Tea:meal meal = 23');
  });

  test('the items of a deal that is gone cost their price', () => {
    expect(checkout({})(applied([aBurger, aCoffee], meal)).cart).toEqual([aBurger, aCoffee]);
  });

  test('a discount follows its edited line, and the promotion as it is now', () => {
    const [, discount] = applied([aCoffee], half);
    const edited = line(coffee, { selectedVariation: large }, option(bacon));
    const step = checkout({ promotions: [{ ...half, sites: atSite(100), amount_limit: 8 }] });
    expect(step([aTea, edited, discount]).told).toBe('Tea Coffee:half half = 5');
  });

  test('nothing is judged while the deal sheet shows a deal', () => {
    const cart = applied([aBurger], five);
    expect(checkout({ isChoosingDeal: true })(cart).cart).toBe(cart);
  });
});

describe('automatic promotions', () => {
  const hours = { time_restrictions: { monday: [{ start: '11:00', end: '12:00' }] } };
  const during = (rule: string) => ({ sites: [{ ...atSite(-5)[0], ...hours, time_restriction_rule: rule }] });
  const soldOut = { ...tea, sites: [{ id: 1, available: true, in_stock: false }] };
  const other = { id: 'other', name: 'other' };
  const dear = { ...meal, sites: atSite(21.01) };

  test.each<Case>([
    ['a combo', [aBurger, aCoffee], [auto(meal)], 'Burger:meal Coffee:meal meal = 18'],
    ['but not one that costs more than its dishes', [aBurger, aCoffee], [auto(dear)], 'Burger Coffee = 21'],
    ['on its day', [aBurger], [auto(five, { days: ['monday'], dates: [''] })], 'Burger five = 11'],
    ['dates decide over days', [aBurger], [auto(five, { days: ['Monday'], dates: ['3 March'] })], 'Burger = 16'],
    [
      'not for an order of another day',
      [aBurger],
      [auto(five, { days: ['Monday'] })],
      'Burger = 16',
      { day: sampleTime('03-03 12:00') },
    ],
    ['to the end of its hours', [aBurger], [auto(five, during('hide'))], 'Burger five = 11'],
    ['or outside them', [aBurger], [auto(five, during('block'))], 'Burger = 16'],
    ['none before the time is known', [aBurger], [auto(five), freeTea], 'Burger = 16', { now: null }],
    ['not for the other kind of order', [aBurger], [auto(five, { delivery: true })], 'Burger = 16'],
    ['not below its minimum', [aBurger], [auto(five, { minimum: 12 })], 'Burger = 16'],
    ['nor above its maximum', [aBurger], [auto(five, { maximum: 9 }), auto(ten)], 'Burger ten = 14.4'],
    [
      'one that fails doesn’t take another along',
      [aBurger],
      [auto(ten, { minimum: 50 }), auto(five, { minimum: 10 })],
      'Burger five = 11',
    ],
    [
      'the fee doesn’t earn free delivery',
      [costing(18)],
      [auto(freeDelivery, { minimum: 20 })],
      'Dish = 23',
      deliveredTo(),
    ],
    ['the items do', [costing(20)], [auto(freeDelivery, { minimum: 20 })], 'Dish ride = 20', deliveredTo()],

    ['none begins an order', [], [freeTea, auto(five)], ' = 0'],
    ['a free product', [aBurger], [freeTea], 'Burger Tea:gift = 16'],
    [
      'at a price',
      [aBurger],
      [auto(freeTea, { sites: atSite(1), charge_for_modifiers: false })],
      'Burger Tea:gift = 17',
    ],
    ['it needs all that it asks for', [aBurger], [auto(freeTea, needs(burger.id, pizza.id))], 'Burger = 16'],
    ['not when sold out', [aBurger], [freeTea], 'Burger = 16', { menu: menuOf(burger, soldOut) }],
    ['nor when claimed', [aBurger], [auto(freeTea, { single_use: true, claimed: true })], 'Burger = 16'],
    ['nor alone beside a deal', [aBurger], [auto(freeTea, { can_combine: false }), auto(five)], 'Burger five = 11'],
    ['no deal binds it', [aBurger], [freeTea, auto(meal)], 'Burger Tea:gift = 16'],
    ['nor what points bought', [aBurger, forPoints], [auto(meal)], 'Burger Coffee = 16'],

    ['a category’s items become free', [aTea, aCoffee, aBurger], [freeDrinks], 'Burger Coffee:drink Tea:drink = 16'],
    ['or one of them', [aTea, aCoffee], [auto(freeDrinks, { single_use_per_order: true })], 'Tea Coffee:drink = 4'],
    ['for one promotion only', [aTea], [freeDrinks, auto(freeDrinks, other)], 'Tea:drink = 0'],
    ['not what makes the minimum', [aBurger, aCoffee], [auto(freeDrinks, from(20))], 'Burger Coffee = 21'],
    ['but the rest', [aBurger, aCoffee, aTea], [auto(freeDrinks, from(20))], 'Burger Tea Coffee:drink = 20'],
  ])('%s', (...[, cart, promotions, result, place]) => {
    expect(checkout({ promotions, ...place })(cart).told).toBe(result);
  });

  test('the customer’s choice wins over them', () => {
    const alone = { ...ten, can_combine: false };
    const promotions = [alone, auto(five), freeTea];
    const step = checkout({ promotions });
    const chosen = applied(step([aBurger]).cart, alone);
    const { cart, told } = step(chosen);
    expect(told).toBe('Burger ten = 14.4');
    const context = { ...sampleOrder(), ...shop({ promotions }) };
    expect(crowdedOut(chosen, cart, context)?.body).toMatch(/^gift and five can't be combined/);
  });

  test('who loses one by their choice reads what it lacks', () => {
    const place = { ...deliveredTo(), promotions: [meal, auto(freeDelivery, from(15))] };
    const step = checkout(place);
    const before = step([aBurger, aCoffee]).cart;
    const chosen = applied(before, meal);
    const { cart, told } = step(chosen);
    expect(told).toBe('Burger:meal Coffee:meal meal = 23');
    expect(crowdedOut(chosen, cart, { ...sampleOrder(), ...shop(place) }, before)).toEqual({
      title: 'Deal removed',
      body: "ride has a minimum subtotal value of $15, and combos don't count towards it, so it was taken out of your order.",
    });
  });

  test('only the one that spoils the customer’s deal is left out', () => {
    const mine = { ...ten, minimum: 14 };
    const step = checkout({ promotions: [mine, auto(five), auto(freeDelivery)] });
    expect(step(applied([aBurger], mine)).told).toBe('Burger ten ride = 14.4');
  });

  test('when their day is over, the customer’s items are as they were', () => {
    const own = [aBurger, aTea, line(coffee, { notes: 'no nuts', selectedVariation: large }, option(bacon))];
    const onMondays = { days: ['Monday'], single_use_per_order: true };
    const step = checkout({ promotions: [auto(freeDrinks, onMondays), auto(meal, onMondays)] });
    const monday = step(own);
    expect(monday.told).toBe('Burger:meal Tea:meal Coffee:drink meal = 18');
    expect(monday.cart[2][0]).toMatchObject({ notes: 'no nuts', selectedVariation: large });
    expect(JSON.stringify(step(monday.cart, { now: sampleTime('03-03 12:00') }).cart)).toBe(JSON.stringify(own));
  });

  test('one of the other kind of order stays where it stands', () => {
    const step = checkout({ promotions: [auto(five, { pickup: true, delivery: false })] });
    expect(step(step([aBurger]).cart, deliveredTo()).told).toBe('Burger five = 16');
  });

  test('a free item doesn’t earn itself', () => {
    const step = checkout({ promotions: [auto(freeTea, needs(tea.id))] });
    const { cart, told } = step([aBurger, aTea]);
    expect(told).toBe('Burger Tea Tea:gift = 20');
    expect(step([cart[0], cart[2]]).told).toBe('Burger = 16');
  });

  test('a free item keeps what the customer made of it', () => {
    const step = checkout({ promotions: [freeTea] });
    const [, [free]] = step([aBurger]).cart;
    expect(step([aBurger, [{ ...free, notes: 'Milk' }] as CartLine]).cart[1][0]).toMatchObject({ notes: 'Milk' });
  });

  test('what was removed comes back with the next change, unless it costs money', () => {
    const paid = auto(freeTea, { id: 'paid', products: [coffee.id], sites: atSite(1) });
    const step = checkout({ promotions: [freeTea, paid, auto(five)] });
    expect(step([aBurger]).told).toBe('Burger Tea:gift Coffee:paid five = 12');
    expect(step([aBurger]).told).toBe('Burger = 16');
    expect(step([aBurger, aPizza]).told).toBe('Burger Pizza Tea:gift five = 23');
  });

  test('one of another store comes back with that store', () => {
    const step = checkout({ promotions: [auto(five)] });
    expect(step([aBurger]).told).toBe('Burger five = 11');
    step([aBurger], { site: { id: 2 } });
    expect(step([aBurger]).told).toBe('Burger five = 11');
  });

  test('removing a converted item leaves the others', () => {
    const step = checkout({ promotions: [auto(freeDrinks, { sites: atSite(1) })] });
    const rest = step(step([aCoffee, aTea]).cart.slice(1));
    expect(step([...rest.cart, aCoffee]).told).toBe('Tea:drink Coffee:drink = 2');
  });
});

describe('punch cards', () => {
  test.each<Case>([
    ['a card that is just full', [aCoffee], [], 'Coffee = 5', punchCard(1)],
    ['one more', [aCoffee, aTea], [], 'Coffee:card Tea Reward = 4', punchCard(1)],
    ['each reward uses a card and itself', [aTea, aTea], [], 'Tea:card Tea Reward = 4', punchCard(3)],
    ['two of them', [aTea, aTea], [], 'Tea:card Tea:card Reward Reward = 0', punchCard(4)],
    ['never for guests', [aTea, aTea, aTea], [], 'Tea Tea Tea = 12', { ...punchCard(0), user: false }],
    ['nor on what points bought', [forPoints, aTea], [], 'Coffee Tea:card Reward = 0', punchCard(1)],
    ['what a deal holds doesn’t count', [aBurger, aTea], [auto(meal)], 'Burger:meal Tea:meal meal = 18', punchCard(2)],
    [
      'a swap’s credit goes with the options',
      [line(tea, {}, option(bacon), option(onion, { quantity: -1, swapPrice: -1 })), aBurger],
      [],
      'Tea:card Burger Reward = 16',
      punchCard(2),
    ],
    [
      'a discount never exceeds what a reward leaves of its line',
      [line(tea, {}, option(bacon)), aBurger],
      [auto(half, { categories: [], modifiers: [bacon.id] })],
      'Tea:card half Burger Reward = 16',
      punchCard(2),
    ],
  ])('%s', (...[, cart, promotions, result, place]) => {
    expect(checkout({ promotions, ...place })(cart).told).toBe(result);
  });

  test('a removed reward leaves its item paid and in its row, with included options free', () => {
    const options = [option(bacon, { includedModifier: true, charge: false }), option(onion, { charge: false })];
    const own = line({ ...tea, included_ingredients: 1 }, {}, ...options, option(bacon));
    const step = checkout(punchCard(1));
    const { cart } = step([own, own]);
    const after = step(unbind(cart, cart.find((each) => !isItemLine(each))?.[0].uniqueDealID ?? ''));
    expect([after.told, groupCart(after.cart).length]).toEqual(['Tea Tea = 14', 1]);
  });
});

describe('points and credit', () => {
  test.each<[string, CartLine[], Partial<Spend>, Partial<Spend>, Shop?]>([
    ['no cent is left over', [costing(0.29)], { points: 500, credit: 5 }, { points: 29, credit: 0, free: true }],
    ['what the cart spends comes first', [aBurger, forPoints], { points: 800 }, { points: 600 }, punchCard(0)],
    ['never below 0', [aBurger, forPoints], { points: 100 }, { points: 0 }, { user: { id: 1, loyalty_points: 100 } }],
    ['a guest has none', [aBurger], { points: 100, credit: 5 }, { points: 0, credit: 0 }, { user: false }],
  ])('%s', (...[, cart, wanted, spent, place]) => {
    expect(checkout(place ?? {}, wanted)(cart).spend).toMatchObject(spent);
  });

  const alone = "can't be combined with the points or credit that you've applied";
  const from20 = 'has a minimum order value of $20';
  const aside = ", and points and credit don't count towards it";
  const delivered = { ...freeDelivery, minimum: 20 };
  const allCredit = { company: { id: 1, name: 'Shop', apply_all_credit: true }, user: { id: 1, credit: 1 } };
  const ride = applied([costing(20)], delivered);
  test.each<[string, Partial<Spend>, Shop, Promotion, CartLine[], string]>([
    ['points', { points: 100 }, {}, auto(five, { minimum: 20 }), [costing(20)], `${from20}${aside}`],
    ['credit', { credit: 1 }, {}, auto(five, { can_combine_with_credit: false }), [costing(20)], alone],
    ['credit that comes by itself', {}, allCredit, auto(five, { minimum: 20 }), [costing(20)], `${from20}${aside}`],
    [
      'points that they chose later',
      { points: 100 },
      {},
      delivered,
      ride,
      `${from20} without the delivery fee${aside}`,
    ],
  ])('who loses a deal by %s reads why', (...[, spent, then, deal, own, why]) => {
    const place = { ...deliveredTo(), promotions: [deal] };
    const { cart, spend, deals } = settle(sampleOrder(), shop(place), own);
    const context = shop({ ...place, ...then });
    const after = settle({ deals, spend: { ...spend, ...spent } }, context, cart);
    expect(crowdedOut(cart, after.cart, { ...context, ...after })?.body).toBe(
      `${deal.name} ${why}, so it was taken out of your order.`,
    );
  });

  test('cash gives way to the usual method once the order type takes only cards', () => {
    const cardsOnly = { orderType: { ...pickup, payment_methods: ['2'] } };
    expect(checkout(cardsOnly, { type: 'cash' })([costing(10.02)])).toMatchObject({
      spend: { type: 'credit_card' },
      bill: { total: 10.02 },
    });
  });

  test('when something is due again, it is paid in the site’s usual way', () => {
    const step = checkout({}, { points: 2000, type: 'cash' });
    expect(step([aTea])).toMatchObject({ spend: { points: 400, type: 'cash' }, bill: { paymentType: 'free' } });
    expect(step([aTea, aTea]).bill).toMatchObject({ points: 400, total: 4, paymentType: 'credit_card' });
  });
});
