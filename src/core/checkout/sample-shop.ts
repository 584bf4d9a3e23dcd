import { withDeal } from '@/core/cart/apply-deal';
import { plainLine } from '@/core/cart/promotional-product';
import { type CartLine, type CartModifierEntry, type CartProductEntry, isItemLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Category, OptionItem, Product } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import type { DeliveryZone, Site } from '@/core/model/site';
import { initialState } from '@/core/state/app-state';
import { newOrder, type Order, type Spend } from './order';
import type { Standing } from './standing';
import { delivery, sampleStanding } from './time/sample-standing';

// For tests: a small shop at noon on Monday, 2 March 2026.

export const atSite = (price?: number | string) => [{ id: 1, available: true, in_stock: true, price }];

const item = (id: number, name: string, price: number): OptionItem => ({ id, name, sites: atSite(price) });

export const [bacon, onion] = [item(51, 'Bacon &amp; egg', 3), item(52, 'Onion', 1)];

const extras = { id: 5, name: 'Extras', items: [bacon, onion], selection_type: 'MULTIPLE', sites: atSite() };

const product = (id: number, name: string, category_id: number, ...prices: number[]): Product => ({
  id,
  name,
  category_id,
  sites: atSite(),
  variations: prices.map((price, at) => ({ id: 100 + at, name: ['Small', 'Large'][at], sites: atSite(price) })),
  modifiers: [{ ...extras, min_selected_modifiers: 0, max_selected_modifiers: 0 }],
});

export const [mains, drinks, large] = [1, 2, 101];
export const burger = product(11, 'Burger', mains, 16);
export const pizza = product(12, 'Pizza', mains, 12, 20);
export const coffee = product(21, 'Coffee', drinks, 5, 6);
export const tea = product(22, 'Tea', drinks, 4);

export const menuOf = (...products: Product[]): Category[] =>
  [mains, drinks].map((id) => ({
    id,
    name: `Category ${id}`,
    sites: atSite(),
    products: products.filter(({ category_id }) => category_id === id),
  }));

export const option = (chosen: OptionItem, marks: Partial<CartModifierEntry> = {}): CartModifierEntry => ({
  ...chosen,
  option_set_id: extras.id,
  is_modifier: true,
  quantity: 1,
  ...marks,
});

export const line = (
  dish: Product,
  marks: Partial<CartProductEntry> = {},
  ...options: CartModifierEntry[]
): CartLine => [{ ...(plainLine(dish)[0] as CartProductEntry), ...marks }, ...options];

export const costing = (price: number) => line(product(99, 'Dish', mains, price));

/** Half a large pizza and half a burger with bacon: 19.50, and 1.50 on top. */
export const halves: CartLine = [
  {
    halfHalf: true,
    name: 'Half Half - Large',
    image: '',
    products: '[]',
    variations: [],
    selectedVariation: 0,
    quantity: 1,
    price: 19.5,
    subtotalPrice: 18,
    halves: [line(pizza, { selectedVariation: large }), line(burger, {}, option(bacon))],
    surcharges: [{ id: 9, name: 'Halves', price: 1.5 }],
  },
];

export const promotion = (name: string, type: string, price: number, more: Partial<Promotion> = {}): Promotion => ({
  id: name,
  name,
  type,
  sites: atSite(price),
  ...more,
});

/** A main and a drink for 18. */
export const meal = promotion('meal', 'combo', 18, {
  combo_elements: [
    { name: 'Main', category_id: [mains], charge: false },
    { name: 'Drink', category_id: [drinks], charge: false },
  ],
});

export const applied = (cart: CartLine[], ...deals: Promotion[]) =>
  deals.reduce((lines, deal) => withDeal(lines, deal, 1) ?? lines, cart);

export type Shop = Partial<Omit<Standing, 'site' | 'company'>> & { site?: Partial<Site>; company?: Partial<Company> };

/** Delivered into a zone whose fee is 5. */
export const deliveredTo = (zone: Partial<DeliveryZone> = {}): Shop => ({
  orderType: delivery,
  address: { address: '1 Quay Street', coords: { lat: 1, lng: 2 } },
  zone: { id: 7, name: 'Near', coordinates: [], price: '5', ...zone },
});

export function shop({ site, company, ...more }: Shop = {}): Standing {
  const usual = sampleStanding('12:00');
  const payment_methods: Site['payment_methods'] = [
    { id: 1, type: 'cash' },
    { id: 2, type: 'stripe', default: true },
  ];
  return {
    ...usual,
    site: { ...usual.site, id: 1, payment_methods, ...site },
    company: { id: 1, name: 'Shop', credit_application_phase: 'after_delivery_fee', ...company },
    user: { id: 1, verified_number: '0491570156', loyalty_points: 5000, credit: '50' },
    menu: menuOf(burger, pizza, coffee, tea),
    promotions: [],
    day: usual.now,
    zone: undefined,
    address: null,
    entered: null,
    isChoosingDeal: false,
    ...more,
  };
}

export function sampleOrder(spend: Partial<Spend> = {}): Order {
  const order = newOrder(initialState);
  return { ...order, spend: { ...order.spend, ...spend } };
}

/** Each line by its name; an item with what it belongs to: "Coffee:meal". */
export const inWords = (cart: readonly CartLine[]) =>
  cart
    .map((each) => {
      const owner = isItemLine(each) && (each[0].promotion_id ?? each[0].loyalty_id);
      return owner ? `${each[0].name}:${owner}` : each[0].name;
    })
    .join(' ');
