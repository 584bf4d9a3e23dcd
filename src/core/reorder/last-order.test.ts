/*
 * Covers the rows, cart lines and summary card made from the latest past order. Orders are built
 * from fixture carts with `past`, then read against a menu that lacks something or has it sold
 * out. The expectations pin texts, strikethrough, blocking and prices.
 */
import { getItemsTotal } from '@/core/cart/cart-total';
import { pastOrder } from '@/core/fixtures/past';
import {
  atSite,
  bacon,
  burger,
  coffee,
  halves,
  large,
  line,
  menuOf,
  onion,
  option,
  shop,
  tea,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Product } from '@/core/model/menu';
import ThemeMethods from '@/core/theme';
import { cardOf, lastOrder, linesOfRows, rowsOf } from './last-order';

const past = (...cart: CartLine[]) => pastOrder(cart, shop());
const loaded = line(burger, { notes: ' Rare ' }, option(bacon), option(onion, { quantity: -1 }));

const rows = (cart: CartLine[], ...products: Product[]) => rowsOf(past(...cart), shop({ menu: menuOf(...products) }));

const soldOut = { ...bacon, sites: [{ ...atSite(3)[0], in_stock: false }] };
/**
 * Every option set of this burger offers the sold-out bacon and the onion, whichever set the
 * record names.
 */
const withoutBacon = { ...burger, modifiers: burger.modifiers?.map((set) => ({ ...set, items: [soldOut, onion] })) };
const [ofSet, ofProduct] = [
  { modifier_list_id: 5, message: 'No {item_name}, {item_name}' },
  { product_id: burger.id, message: 'Not without {item_name}' },
];

// The last two cases show that `{item_name}` is filled in once per message, and that a rule for
// the product beats one for the set and also blocks the row.
test.each([
  [{}, 'Bacon & egg is out of stock', false],
  [{ reorder_unavailable_message: 'Sorry' }, 'Sorry', false],
  [{ reorder_unavailable_rules: [ofSet] }, 'No Bacon & egg, {item_name}', false],
  [{ reorder_unavailable_rules: [ofSet, ofProduct] }, 'Not without Bacon & egg', true],
])('an option is out of stock, and the brand has %j', (config: Record<string, unknown>, message, isBlocked) => {
  jest.spyOn(ThemeMethods, 'getConfig').mockImplementation((path) => (config[path] ?? null) as never);
  const options = [
    { name: 'Bacon & egg', isStruck: true },
    { name: 'No Onion', isStruck: false },
  ];
  expect(rows([loaded, line(burger)], withoutBacon)).toMatchObject([
    { options, messages: [message], isBlocked },
    { messages: [], isBlocked: false },
  ]);
});

// The tea yields no row at all, while the coffee keeps a blocked one because its product is still
// listed.
test('what the menu lacks has no row, and a size that is gone can’t be ticked', () => {
  const small = { ...coffee, variations: coffee.variations?.slice(0, 1) };
  const cart = [line(tea), line(coffee, { selectedVariation: large })];
  expect(rows(cart, small)).toMatchObject([{ item: { name: 'Coffee - Large' }, isBlocked: true }]);
});

test('each unit is added with its notes, its included option and no promotion', () => {
  const entry = past(loaded, loaded);
  // A promotional record is invalid for `matchItem`, yet lines must still come out, as `linesOf`
  // doesn't look at `isValid`.
  Object.assign(entry.order.items[0], { promotional_product: true, promotion: { id: 'gift', charge: false } });
  const place = shop({ menu: menuOf({ ...burger, included_ingredients: 1 }) });
  const lines = linesOfRows(rowsOf(entry, place), place);
  expect(lines.map(([main]) => main)).toMatchObject(Array(2).fill({ quantity: 1, notes: 'Rare' }));
  // Two lines at 16 each.
  expect(getItemsTotal(lines, 1)).toBe(32);
});

test('the card tells of the latest order', () => {
  const latest = { ...past(loaded, loaded, halves, line(tea)), time: 2 };
  const entry = lastOrder([{ ...past(line(coffee)), time: 1 }, latest]);
  // Tea is missing from this menu but stays in the text, because `cardOf` checks an item's
  // category and not its product.
  const card = cardOf(entry, menuOf({ ...burger, image: 'burger.png' }));
  expect(card).toEqual({ text: '2 x Burger, 1 x Half Half - Large, 1 x Tea', image: 'burger.png', hasSeveral: true });
});
