/*
 * Checks how upsells are chosen: whether their conditions hold, which one is shown next and which
 * products it offers. The first group calls `conditionsHold` with a hand-made situation. The
 * others go through `withCart`, which gives a context holding the cart and whatever store, menu or
 * promotions a case lays over it. `nextUpsell` returns the new shown counts instead of storing
 * them, so a test of repeated showing must hand the first result to the second call.
 */
import { withCart } from '@/core/fixtures/offers';
import {
  applied,
  atSite,
  bacon,
  burger,
  coffee,
  drinks,
  halves,
  large,
  line,
  mains,
  meal,
  menuOf,
  option,
  pizza,
  shop,
  tea,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { OptionSet, Product } from '@/core/model/menu';
import type { ComboElement, Upsell, UpsellCondition } from '@/core/model/promotion';
import type { HalfHalfSettings } from '@/core/model/site';
import { deviceTime } from '@/core/time/site-time';
import { comboSteps, showable, upsellCandidates } from './candidates';
import { conditionsHold } from './conditions';
import { nextUpsell } from './next-upsell';

/**
 * `more` is spread last and replaces whole fields, so a case that passes `upsell_elements` has to
 * name both its lists.
 */
const upsell = (id: string, more: Partial<Upsell> = {}): Upsell => ({
  id,
  name: id,
  type: 'upsell',
  location: 'after_add',
  sites: atSite(),
  upsell_elements: { categories: [drinks], products: [] },
  conditions: [],
  ...more,
});

/**
 * Joined into one string, the names check the order and the repeats as well as the choice.
 */
const names = (products: Product[]) => products.map(({ name }) => name).join();

describe('conditions', () => {
  const sizes = { ...bacon, on_by_default: true };
  // The set carries the bacon as a default in `modifiers`, which the total empties. The bacon
  // therefore counts once, as the chosen option.
  const required = { ...burger.modifiers?.[0], min_selected_modifiers: 1, items: [sizes] } as OptionSet;
  // Listed at 16 + 3 + 12 + 12; the half & half doesn't count.
  const cart = [
    line(burger, { modifiers: [required] }, option(bacon)),
    line(pizza, { selectedVariation: large, group_id: '7' }),
    line(pizza),
    halves,
  ];
  // The quantity is compared for one id at a time, and a single id that holds is enough.
  const trigger = (operator: '>' | '<' | '==', quantity: number, categories: number[], products: number[] = []) => ({
    type: 'trigger',
    operator,
    quantity,
    values: { categories, products },
  });

  // The cart lists at 43, and both price limits include their own value. 5 March 2026 is a
  // Thursday. Two lines matched element 0, so there are 2 matches, too few for a minimum of 3, and
  // element 1 is unfilled. For the triggers, 3 lines are mains and 2 are pizzas. "Fewer than 1"
  // fails for the mains but holds for the drinks, of which there are none, and that suffices. The
  // id 7 is found as a pizza's `group_id`, though one is text and the other a number.
  test.each<[UpsellCondition, boolean]>([
    [{ type: 'minimum_price', value: '43' }, true],
    [{ type: 'maximum_price', value: 43 }, true],
    [{ type: 'minimum_price', value: 43.01 }, false],
    [{ type: 'minimum_price', value: 'plenty' }, false],
    [{ type: 'days', value: ['THURSDAY'] }, true],
    [{ type: 'days', value: [''] }, false],
    [{ type: 'dates', value: ['5 march'] }, true],
    [{ type: 'required_elements', values: [0] }, true],
    [{ type: 'required_elements', values: [0, 1] }, false],
    [{ type: 'minimum_elements', value: '3' }, false],
    [{ type: 'maximum_elements', value: 2 }, true],
    [trigger('==', 3, [mains]), true],
    [trigger('>', 3, [mains]), false],
    [trigger('<', 1, [mains, drinks]), true],
    [trigger('==', 2, [drinks], [pizza.id]), true],
    [trigger('==', 1, [], [7]), true],
    [{ type: 'weather' }, false],
  ])('%j', (condition, expected) => {
    // The fixed time makes the day and date conditions independent of when the test runs.
    const situation = { cart, siteId: 1, today: deviceTime('2026-03-05T12:00'), matched: [0, 0] };
    expect(conditionsHold([condition], situation)).toBe(expected);
  });
});

describe('the next upsell', () => {
  // The added dish is the cart's last line, so it is also counted among the cart's matches.
  const after = (cart: CartLine[], upsells: Upsell[], shown = {}, promotions = [meal]) =>
    nextUpsell({ at: 'after_add', added: cart[cart.length - 1] }, withCart(cart, { upsells, promotions }), shown);

  test('after a dish it is the first that suits, as often as it may be shown', () => {
    // "a" may be shown despite its limit of 0, because a limit is read only after a first showing.
    // The second call then compares 0 with the 1 already counted, drops "a" and moves on to "b".
    const upsells = [upsell('away', { sites: [] }), upsell('a', { maximum_attempts: 0 }), upsell('b')];
    const first = after([line(burger)], upsells);
    expect(first).toMatchObject({ offer: { upsell: { id: 'a' } } });
    expect(after([line(burger)], upsells, first.shown).shown).toEqual({ a: 1, b: 1 });
  });

  test('at checkout it is the last, each counts, and none is a combo', () => {
    const here = { location: 'checkout' };
    const combo = upsell('combo', { ...here, type: 'promotion', promotion_id: 'meal' });
    // "menu" keeps the location `after_add` and is left out here, so "a" and "b" remain.
    const upsells = [upsell('a', here), upsell('b', here), upsell('menu'), combo];
    const { offer, shown } = nextUpsell(
      { at: 'checkout' },
      withCart([line(burger)], { upsells, promotions: [meal] }),
      {},
    );
    expect([offer?.upsell.id, shown]).toEqual(['b', { a: 1, b: 1 }]);
  });

  test('a combo is offered for a dish that begins it, to a customer who could have it', () => {
    // With at most one match allowed, the lines that a meal already covers must not count: beside
    // them the new burger is the only match. An uncovered tea and a burger make two, and the offer
    // is gone. A burger paid with points fits no element, so nothing begins the combo.
    const conditions = [{ type: 'maximum_elements', value: 1 }];
    const upsells = [upsell('combo', { type: 'promotion', promotion_id: 'meal', conditions })];
    const held = applied([line(burger), line(tea)], meal);
    expect(after([...held, line(burger)], upsells).offer?.promotion).toBe(meal);
    expect(after([line(tea), line(burger)], upsells).offer).toBeNull();
    expect(after([line(tea), line(burger, { loyaltyPointsUsed: 9 })], upsells).offer).toBeNull();
    expect(after([line(burger)], upsells, {}, [{ ...meal, single_use: true, claimed: true }]).offer).toBeNull();
  });
});

describe('what is offered', () => {
  // These elements replace the meal's own. Each starts as an uncharged step of mains, and a case
  // overrides just what it is about.
  const stepsOf = (elements: Partial<ComboElement>[], state = withCart([]), surcharges = meal.surcharges) => {
    const combo_elements = elements.map((each) => ({ name: '', category_id: [mains], charge: false, ...each }));
    return comboSteps({ ...meal, combo_elements, surcharges }, state);
  };

  test('each product once, none that is sold out, pictures first; a group stands for its own', () => {
    const menu = menuOf(
      { ...burger, sites: [{ id: 1, available: true, in_stock: false }] },
      { ...pizza, id: 13, name: 'Empty group', type: 'group', products: [] },
      { ...pizza, id: 14, name: 'Teas', type: 'group', products: [String(tea.id)] },
      { ...coffee, image: 'cup' },
      { ...tea, group_exclusive: true, group_id: '14' },
    );
    // Coffee is named by its id beside the categories and must still appear once. Tea gives way to
    // its group, which is shown, and the group without members is dropped.
    const named = upsell('a', { upsell_elements: { categories: [mains, drinks], products: [coffee.id] } });
    expect(names(showable(upsellCandidates(named, withCart([], { menu }))))).toBe('Coffee,Teas');
  });

  test('a product stays with every step that offers it, and an exclusion counts for its own', () => {
    // Steps don't take products from each other: the pizza, the one dish here with the large
    // variation, stays in both steps that ask for it.
    const steps = stepsOf([{ excludes: [pizza.id] }, { includes: [large] }, { includes: [large] }]);
    expect(steps.map(({ products }) => names(products))).toEqual(['Burger', 'Pizza', 'Pizza']);
  });

  test('only variations that match every include can be chosen', () => {
    // An id such as "1,8" joins two parts, and the step includes 1 and 8. "2,8" lacks the first
    // and "1,9" the second. The step then lists the whole ids that passed instead of the parts
    // asked for.
    const variations = ['1,8', '2,8', '1,9'].map((id) => ({ id, name: id, sites: atSite(9) }));
    const [step] = stepsOf([{ includes: [1, 8] }], withCart([], { menu: menuOf({ ...pizza, variations }) }));
    expect(step.includes).toEqual(['1,8']);
  });

  test('a surcharge shows in the step that charges it, after the dishes without one', () => {
    // The index 0 ties the surcharge to the first step. There the burger sorts by 3 and the pizza,
    // without a surcharge, by -1, so the pizza leads.
    const surcharges = [{ product_id: 9, price: '3', targets: [String(burger.id)], combo_element_index: 0 }];
    const [first, second] = stepsOf([{}, {}], withCart([]), surcharges);
    expect(names(first.products)).toBe('Pizza,Burger');
    expect([first, second].map(({ comboPrices }) => comboPrices?.[burger.id].surcharge)).toEqual([3, undefined]);
  });

  test('a half & half is offered in a step of its category that does not exclude it', () => {
    // The halves must come from the mains. The third step offers drinks, which leaves no halves
    // and so no half & half.
    const { site } = shop({ site: { half_half: { enabled: true, category_id: mains } as HalfHalfSettings } });
    const steps = stepsOf(
      [{}, { excludes: ['half_half'] }, { category_id: [drinks] }],
      withCart([], { sites: [site] }),
    );
    expect(steps.map(({ halfHalf }) => Boolean(halfHalf))).toEqual([true, false, false]);
  });
});
