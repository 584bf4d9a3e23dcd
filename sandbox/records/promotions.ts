/*
 * Lists the promotions of the sandbox: those everybody finds, those for some days or sites, those
 * that coins buy, and those that have to be opened first. Each one starts from the shared defaults
 * in `usual` and overrides what differs, and carries one entry per site with the price there. What
 * `price` means hangs on the promotion's type, so read the two together. Combo elements are found
 * by position: the burger meal's surcharge of 3.00 has index 0, which is the burger, so reordering
 * the elements would move it. createPromotions joins the groups into an open and a locked list.
 */
import type { Promotion, PromotionSite } from '@/core/model/promotion';
import { ids } from '../menu';
import { fitzroy, fremantle, portland } from '../menu/sites';
import type { PictureAddress } from '../picture-address';

/**
 * A site whose id isn't here gets none of the promotions built with everywhere. Portland has to
 * stay in it as well, since comboAt swaps the price on Portland's entry and adds none of its own.
 */
const siteIds = [1, 2, 3, 4, 5, 6];

/**
 * Gives each site the same terms. The price is 0 unless the terms bring one, because they are
 * spread last: `{ loyalty_price: 500 }` makes six entries with price 0 and 500 coins. The number
 * follows the type: 50 is half off for a percentage, -4 takes four dollars off, 5 is the credit
 * given, and a combo has its full price as text. Mind the sign, which is negative for dollar
 * discounts and positive for percentages. Id and availability are kept out of the terms, so a
 * caller can't set them by accident.
 */
const everywhere = (terms: Omit<PromotionSite, 'id' | 'available'> = {}): PromotionSite[] =>
  siteIds.map((id) => ({ id, available: true, price: 0, ...terms }));

/** Portland's menu is cheaper, and so are its combos. */
const comboAt = (price: string, inPortland: string) =>
  everywhere({ price }).map((terms) => (terms.id === portland ? { ...terms, price: inPortland } : terms));

/**
 * Must be spread before a promotion's own fields, or it would undo them: free delivery sets
 * `automatic` to true and `pickup` to false after it. The empty lists and nulls set no limit on
 * days, dates or amounts, and a promotion that has one replaces the field whole. The two empty
 * arrays are shared by the promotions that keep them, so don't push into them. `satisfies` checks
 * the fields against Promotion and still leaves the type as narrow as what is written.
 */
const usual = {
  visible: true,
  claimed: false,
  single_use: false,
  can_combine: true,
  can_combine_with_credit: true,
  automatic: false,
  pickup: true,
  delivery: true,
  days: [],
  dates: [],
  minimum: null,
  maximum: null,
  use_banner_image: false,
} satisfies Partial<Promotion>;

/**
 * One half of the pizza pair. Both elements spread it and add a name, so a change here changes
 * both. Any pizza fits, but in the large size alone, and the pair costs 52.00, or 39.00 in
 * Portland.
 */
const largePizza = {
  category_id: [ids.categories.pizza],
  includes: [ids.sizes.large],
  charge: false,
};

/** What everybody finds in the list. */
const open = (picture: PictureAddress): Promotion[] => [
  {
    ...usual,
    id: 'pizza-pair',
    name: 'Two large pizzas',
    description: 'Any two, for sharing or not.',
    image: picture('pepperoni'),
    type: 'combo',
    sites: comboAt('52.00', '39.00'),
    combo_elements: [
      { ...largePizza, name: 'first pizza' },
      { ...largePizza, name: 'second pizza' },
    ],
  },
  {
    ...usual,
    id: 'burger-meal',
    name: 'Burger, chips, can',
    description: 'The lunch that needs no decision.',
    image: picture('cheeseburger'),
    type: 'combo',
    sites: comboAt('27.50', '19.50'),
    combo_elements: [
      { name: 'burger', category_id: [ids.categories.burgers], excludes: [ids.steakSandwich], charge: false },
      { name: 'chips', product_id: [ids.chips], includes: [ids.sizes.regular], charge: false },
      { name: 'drink', product_id: [ids.cola, ids.colaZero, ids.lemonade], charge: false },
    ],
    surcharges: [{ product_id: 911, price: '3.00', targets: [ids.doubleSmash], combo_element_index: 0 }],
  },
  {
    ...usual,
    id: 'afternoon-coffee',
    name: 'Half-price coffee',
    description: 'From two to four, when the day needs it.',
    image: picture('flat-white'),
    type: 'percentage_discount',
    application_level: 'product',
    sites: everywhere({
      price: 50,
      time_restrictions: { daily: [{ start: '14:00', end: '16:00' }] },
      time_restriction_rule: 'hide',
      time_restriction_message: 'Back at two in the afternoon.',
    }),
    products: [ids.flatWhite, ids.latte, ids.cappuccino, ids.longBlack],
    single_use_per_order: false,
    delivery: false,
  },
  {
    ...usual,
    id: 'free-delivery',
    name: 'Free delivery',
    description: 'It comes by itself with every order from $45.',
    image: picture('reward-delivery'),
    type: 'free_delivery',
    sites: everywhere(),
    automatic: true,
    pickup: false,
    minimum: '45.00',
    minimum_scope: 'sub_total',
  },
  {
    ...usual,
    id: 'garlic-bread',
    name: 'Garlic bread on the house',
    description: 'It comes by itself with every order from $80.',
    image: picture('garlic-bread'),
    type: 'promotional_product',
    sites: everywhere({ price: 0 }),
    products: [ids.garlicBread],
    automatic: true,
    minimum: '80.00',
    minimum_scope: 'sub_total',
    single_use_per_order: true,
    charge_for_modifiers: false,
  },
];

/**
 * The list holds a single entry, so the other sites have none at all, rather than one marked as
 * not available. The price must be given, as there is no default of 0 here: the Fitzroy combo
 * passes 9.00 for coffee and croissant together.
 */
const onlyAt = (id: number, price: string): PromotionSite[] => [{ id, available: true, price }];

/** For some days or some sites. */
const occasional = (picture: PictureAddress): Promotion[] => [
  {
    ...usual,
    id: 'pasta-monday',
    name: 'Pasta Monday',
    description: '$4 comes off a plate of pasta by itself, when you come for it.',
    image: picture('spaghetti-pomodoro'),
    type: 'dollar_discount',
    application_level: 'product',
    sites: everywhere({ price: -4 }),
    categories: [ids.categories.pasta],
    automatic: true,
    days: ['Monday'],
    delivery: false,
  },
  {
    ...usual,
    id: 'kids-weekend',
    name: 'Kids eat free at weekends',
    description: "One kids' meal is on us when the rest of the table orders for $40.",
    image: picture('reward-gift'),
    type: 'promotional_product',
    sites: everywhere({ price: 0 }),
    categories: [ids.categories.kids],
    automatic: true,
    days: ['Saturday', 'Sunday'],
    minimum: '40.00',
    minimum_scope: 'sub_total',
    single_use_per_order: true,
    charge_for_modifiers: true,
  },
  {
    ...usual,
    id: 'our-birthday',
    name: '20% off on our birthday',
    description: 'On 14 and 15 March, for the first 500 orders of up to $150.',
    image: picture('reward-birthday'),
    type: 'percentage_discount',
    sites: everywhere({ price: 20 }),
    dates: ['14 March', '15 March'],
    maximum: '150.00',
    maximum_scope: 'sub_total',
    limit_claims: true,
    claim_limit: 500,
    claim_count: 212,
    can_combine: false,
  },
  {
    ...usual,
    id: 'fitzroy-morning',
    name: 'Coffee and croissant',
    description: 'Order both in Fitzroy, and they come to $9.',
    image: picture('almond-croissant'),
    type: 'combo',
    sites: onlyAt(fitzroy, '9.00'),
    combo_elements: [
      { name: 'coffee', product_id: [ids.flatWhite, ids.latte, ids.cappuccino, ids.longBlack], charge: false },
      { name: 'croissant', product_id: [ids.almondCroissant], charge: false },
    ],
    automatic: true,
  },
  {
    ...usual,
    id: 'fremantle-cookie',
    name: 'A cookie for $1',
    description: 'It joins every milkshake in Fremantle, unless you take it out.',
    image: picture('reward-sweet'),
    type: 'promotional_product',
    sites: onlyAt(fremantle, '1.00'),
    products: [ids.cookie],
    automatic: true,
    order_must_contain_item: true,
    order_must_contain_products: [String(ids.milkshake)],
    single_use_per_order: true,
    charge_for_modifiers: false,
  },
];

/** What coins buy. */
const rewards = (picture: PictureAddress): Promotion[] => {
  // The base for rewards that put a product into the order. Extras are charged unless a reward
  // says otherwise, as the coffee does: its text promises the extra shot, so it sets
  // `charge_for_modifiers` back to false. The cookie and the margherita keep the default.
  const reward = { ...usual, type: 'promotional_product', single_use_per_order: true, charge_for_modifiers: true };
  // The price in coins stands in `loyalty_price`, next to a money price of 0 for the products. The
  // credit is the exception: 500 coins buy a price of 5. It and the counter pastry start from
  // `usual`, since the first is no product and the second is handed over in the shop. The inbox
  // message about coins points at `coins-coffee` by id and quotes its 600 coins.
  return [
    {
      ...reward,
      id: 'coins-cookie',
      name: 'A chocolate chip cookie',
      description: 'Brown butter, sea salt, no money.',
      image: picture('reward-sweet'),
      sites: everywhere({ loyalty_price: 500 }),
      products: [ids.cookie],
    },
    {
      ...reward,
      id: 'coins-coffee',
      name: 'Any coffee',
      description: 'As you like it, extra shot included.',
      image: picture('reward-coffee'),
      sites: everywhere({ loyalty_price: 600 }),
      products: [ids.flatWhite, ids.latte, ids.cappuccino, ids.longBlack, ids.mocha, ids.icedLatte],
      charge_for_modifiers: false,
    },
    {
      ...reward,
      id: 'coins-margherita',
      name: 'A margherita',
      description: 'The whole thing, straight from the fire.',
      image: picture('reward-pizza'),
      sites: everywhere({ loyalty_price: 2200 }),
      products: [ids.margherita],
    },
    {
      ...usual,
      id: 'coins-credit',
      name: '$5 credit',
      description: 'Turn coins into credit for any order.',
      image: picture('reward-gift'),
      type: 'credit',
      sites: everywhere({ price: 5, loyalty_price: 500 }),
    },
    {
      ...usual,
      id: 'counter-pastry',
      name: 'A pastry at the counter',
      description: 'For the days when you come in person.',
      instructions: 'Show this at the counter and pick one from the cabinet.',
      image: picture('almond-croissant'),
      type: 'promotional_product',
      in_store: true,
      sites: everywhere({ loyalty_price: 800 }),
      products: [ids.almondCroissant],
    },
  ];
};

/** Seen only by those who opened them with a code or a challenge. */
const locked = (picture: PictureAddress): Promotion[] => [
  {
    ...usual,
    id: 'welcome',
    name: '10% off your first order',
    description: 'Good to have you here.',
    image: picture('reward-gift'),
    type: 'percentage_discount',
    sites: everywhere({ price: 10 }),
    amount_limit: 20,
    single_use: true,
    can_combine: false,
    rules: [{ completed: false }],
  },
  {
    ...usual,
    id: 'five-off',
    name: '$5 off',
    description: 'On orders from $30.',
    image: picture('reward-gift'),
    type: 'dollar_discount',
    sites: everywhere({ price: -5 }),
    minimum: '30.00',
    minimum_scope: 'sub_total',
    single_use_per_order: true,
    can_combine_with_credit: false,
    rules: [{ completed: false }],
  },
  {
    ...usual,
    id: 'sweet-treat',
    name: 'A sweet on the house',
    description: 'A cookie or a slice of banana bread.',
    image: picture('reward-sweet'),
    type: 'promotional_product',
    sites: everywhere({ price: 0 }),
    products: [ids.cookie, ids.bananaBread],
    single_use_per_order: true,
    charge_for_modifiers: true,
    rules: [{ completed: false }],
  },
  {
    ...usual,
    id: 'free-ride',
    name: 'Free delivery from $20',
    description: 'It comes by itself.',
    image: picture('reward-delivery'),
    type: 'free_delivery',
    sites: everywhere(),
    automatic: true,
    pickup: false,
    minimum: '20.00',
    minimum_scope: 'sub_total',
    rules: [{ completed: false }],
  },
  {
    ...usual,
    id: 'run-ten',
    name: 'Run ten kilometres',
    description: 'Two runs of five, and the doughnuts are on us.',
    image: picture('doughnut'),
    type: 'promotional_product',
    sites: everywhere({ price: 0 }),
    products: [ids.doughnut],
    single_use: true,
    charge_for_modifiers: false,
    rules: [{ completed: true }, { completed: false }],
  },
];

/**
 * The list a promotion is in tells whether it is locked. `visible` doesn't, because the locked
 * ones take true from `usual` like the rest. Ids are unique across both lists and should stay so,
 * since a promotion can be named by its id alone. Each call builds new promotions, though the
 * constants above are shared between calls.
 */
export const createPromotions = (picture: PictureAddress) => ({
  open: [...open(picture), ...occasional(picture), ...rewards(picture)],
  locked: locked(picture),
});
