/** @jest-environment node */
import { isAvailableAt, isGroup, isSoldOutAt, type Product, siteEntry } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { picture, pictureNames } from '../pictures';
import { createHalfHalf, createMenu, ids, splitSizes } from '.';
import { createLargeMenu } from './large';

/**
 * Nothing is fetched from here; the tests only compare the addresses as text.
 */
const pictures = 'http://localhost/pictures';
/**
 * Both menus are built while the file loads, because the tables of `describe.each` and `test.each`
 * need them before any test runs. The tests share these records and must not change them.
 */
const menu = createMenu({ pictures });
const large = createLargeMenu({ pictures });
const sites = [1, 2, 3, 4, 5];

const productsOf = (categories: typeof menu) => categories.flatMap(({ products = [] }) => products);
const products = productsOf(menu);
const sets = products.flatMap(({ modifiers = [] }) => modifiers);
const options = sets.flatMap(({ items }) => items);
const variations = products.flatMap((product) => product.variations ?? []);

/**
 * Gives the second and later occurrences: [1, 2, 1] gives [1]. The comparison is strict, so 1 and
 * "1" count as different.
 */
const repeated = (list: unknown[]) => list.filter((each, place) => list.indexOf(each) !== place);

describe.each([
  ['the menu', menu],
  ['the large menu', large],
])('%s', (_name, categories) => {
  const all = productsOf(categories);
  // The flat white is listed under breakfast as well but keeps the category id of the drinks, so
  // this filter counts it once.
  const own = categories.flatMap(({ id, products = [] }) => products.filter(({ category_id }) => category_id === id));
  // Kept as text, because groups name their members and hidden dishes name their group by text
  // ids.
  const known = new Set(own.map(({ id }) => String(id)));

  test('numbers everything once', () => {
    // Dishes share sets of options, so the sets are gathered by id before their options are
    // counted.
    const optionIds = new Map(all.flatMap(({ modifiers = [] }) => modifiers).map((set) => [set.id, set.items]));
    // Categories, products, sets, options and sizes share one range of numbers here. Sizes go
    // through a `Set` because the same size recurs on many dishes, and an id such as "7,8" counts
    // as 7 and 8.
    const numbers = [
      ...categories.map(({ id }) => id),
      ...own.map(({ id }) => id),
      ...optionIds.keys(),
      ...[...optionIds.values()].flat().map(({ id }) => id),
      ...new Set(
        all.flatMap(({ variations: sizes = [] }) => sizes.flatMap(({ id }) => String(id).split(',').map(Number))),
      ),
    ];
    expect(repeated(numbers)).toEqual([]);
    // Also finds a product that is listed as a guest while its own category doesn't have it.
    expect(all.filter(({ id }) => !known.has(String(id)))).toEqual([]);
  });

  test('leads every reference somewhere', () => {
    // Each fault is reported with its dish's name, so that a failure shows where to look. Opened
    // and nested sets are compared both ways: an option may not open a set that the dish lacks,
    // and a set with parents must be opened by an option. A price by size has to aim at a size of
    // the same dish, and a dish that is no group needs exactly one default size.
    const faults = all.flatMap((product) => {
      const { modifiers = [], variations: sizes = [] } = product;
      const setIds = modifiers.map(({ id }) => id);
      const opened = modifiers.flatMap(({ items }) => items.flatMap((item) => item.modifiers ?? []));
      const nested = modifiers.filter(({ parent_items }) => parent_items?.length).map(({ id }) => id);
      const targets = modifiers
        .flatMap(({ items }) => items.flatMap((item) => item.sites.flatMap((entry) => entry.price_overrides ?? [])))
        .map(({ target }) => String(target));
      const sizeIds = sizes.flatMap(({ id }) => String(id).split(','));
      return [
        ...repeated(setIds),
        ...opened.filter((id) => !nested.includes(id)),
        ...nested.filter((id) => !opened.includes(id)),
        ...targets.filter((id) => !sizeIds.includes(id)),
        ...(product.products ?? []).filter((id) => !known.has(id)),
        ...(product.group_exclusive && !known.has(String(product.group_id)) ? ['group'] : []),
        ...(isGroup(product) || sizes.filter((size) => size.on_by_default).length === 1 ? [] : ['default size']),
      ].map((fault) => `${product.name}: ${fault}`);
    });
    expect(faults).toEqual([]);
  });

  test('names only pictures that exist', () => {
    // Empty and absent images drop out with `filter(Boolean)`, since a dish may go without a
    // picture.
    const images = [
      ...categories,
      ...all,
      ...all.flatMap(({ modifiers = [] }) => modifiers.flatMap(({ items }) => items)),
    ]
      .map(({ image }) => image)
      .filter(Boolean);
    const existing = new Set(pictureNames.map((name) => `${pictures}/${name}.png`));
    expect(images.filter((image) => !existing.has(String(image)))).toEqual([]);
  });

  test.each(sites)('offers plenty at site %i, each dish at a price', (site) => {
    const offered = all.filter((product) => isAvailableAt(product, site) && !isGroup(product));
    // One size that is available at the site and costs more than zero is enough. `readAmount` is
    // needed because prices come as numbers and as text.
    const priced = (product: Product) =>
      product.variations?.some((size) => isAvailableAt(size, site) && readAmount(siteEntry(size, site)?.price) > 0);
    expect(offered.length).toBeGreaterThan(80);
    expect(offered.filter((product) => !priced(product))).toEqual([]);
    expect(offered.some((product) => isSoldOutAt(product, site))).toBe(true);
    // Looks through `all`, because `offered` has already lost the dishes that the site doesn't
    // have.
    expect(all.some((product) => !isAvailableAt(product, site))).toBe(true);
  });
});

// Each row names a case that the sandbox menu has to contain and works out at load whether it
// does. Removing the last dish of some sort from the menu therefore fails under that row's name.
test.each<[kind: string, found: boolean]>([
  ['a choice of sizes', products.some((product) => (product.variations?.length ?? 0) > 1)],
  ['a size that stands for two ids', variations.some(({ id }) => String(id).includes(','))],
  ['a required single choice', sets.some((set) => set.selection_type === 'SINGLE' && set.min_selected_modifiers === 1)],
  [
    'an optional multiple choice with a limit',
    sets.some((set) => set.selection_type === 'MULTIPLE' && set.max_selected_modifiers > 1),
  ],
  ['a required quantity', sets.some((set) => set.selection_type === 'quantity' && set.min_selected_modifiers > 1)],
  ['open limits', sets.some((set) => set.max_selected_modifiers === -1)],
  ['a swap', sets.some((set) => set.swap_modifiers && set.items.some((item) => item.on_by_default))],
  ['ingredients', sets.some((set) => set.ingredient_list && set.items.every(({ quantity }) => quantity !== undefined))],
  ['a nested choice', options.some((item) => item.modifiers?.length)],
  ['included ingredients', products.some((product) => product.included_ingredients)],
  ['a price by size', options.some((item) => item.sites.some((entry) => entry.price_overrides?.length))],
  ['a group with hidden members', products.some((product) => product.group_exclusive)],
  ['a dish that isn’t delivered', products.some((product) => siteEntry(product, 1)?.order_types?.['2'] === false)],
  ['a dish in two categories', repeated(products.map(({ id }) => id)).length > 0],
  ['a dish without a picture', products.some(({ image }) => image === '')],
  ['a name with a character reference', products.some(({ name }) => name.includes('&amp;'))],
  [
    'prices as numbers and as text',
    new Set(options.concat(variations as never[]).map((item) => typeof item.sites[0]?.price)).size === 2,
  ],
  ['the kiosk’s own bowls', menu.some(({ slug }) => slug === 'build-your-own-bowl')],
  ['a category hidden outside its hours', menu.some((category) => category.time_restrictions?.[0]?.rule === 'hide')],
  ['a category shown outside its hours', menu.some((category) => category.time_restrictions?.[0]?.rule === 'show')],
])('the menu has %s', (_kind, found) => expect(found).toBe(true));

test('every drink stands in one of the rows that its category is split into', () => {
  const drinks = menu.find(({ id }) => id === ids.categories.drinks);
  // Without a drinks category this is undefined, which doesn't equal the empty list, so the test
  // can't pass by finding nothing.
  const lost = drinks?.products?.filter(({ tags }) => !tags?.some((tag) => drinks.subcategories?.includes(tag)));
  expect(drinks?.subcategories).toHaveLength(3);
  expect(lost).toEqual([]);
});

test('two sizes of every pizza can be halved', () => {
  // The picture plays no part here, so an empty address will do.
  const settings = createHalfHalf('');
  const pizzas = products.filter(({ category_id }) => category_id === settings.category_id);
  const sizes = pizzas.map(({ variations: all = [] }) =>
    all.filter(({ id }) => !settings.exclude_variations?.includes(String(id))).map(({ name }) => name),
  );
  // A set of joined names holds a single entry only if all pizzas keep the same sizes in the same
  // order.
  expect(new Set(sizes.map((names) => names.join()))).toEqual(new Set(['Regular,Large']));
});

test('sizes in two parts have a title for each', () => {
  // Counts the parts between " - ", so "a - b" gives 2. Each size must have as many parts as there
  // are titles.
  const names = products
    .find(({ id }) => id === ids.friedChicken)
    ?.variations?.map(({ name }) => name.split(' - ').length);
  expect(new Set(names)).toEqual(new Set([splitSizes[ids.categories.chicken].length]));
});

test('no two dishes share a name in `ids`', () => {
  // `ids` is spread together from all categories, so a key used twice keeps only the later id and
  // the earlier product goes missing here. The type check leaves out `categories` and `sizes`,
  // which are objects.
  const named = Object.values(ids).filter((id) => typeof id === 'number');
  expect(new Set(named)).toEqual(new Set(products.map(({ id }) => id)));
});

test('the menu is made afresh, the large one always the same and light enough to send', () => {
  expect(createMenu({ pictures })[0]).not.toBe(menu[0]);
  // Comparing the text covers the order of the records as well as their values. The size is
  // measured in bytes, because letters such as "è" take more than one.
  const text = JSON.stringify(large);
  expect(JSON.stringify(createLargeMenu({ pictures }))).toBe(text);
  expect([large.length, productsOf(large).length]).toEqual([40, 1500]);
  expect(Buffer.byteLength(text)).toBeLessThan(3_000_000);
});

test('a picture is drawn once, and only if there is one', () => {
  // Bytes 1 to 3 of the PNG signature spell the format's name.
  expect(picture('logo')?.subarray(1, 4).toString()).toBe('PNG');
  expect(picture('logo')).toBe(picture('logo'));
  // Plain objects inherit a property of this name, so a lookup that accepted inherited keys would
  // find something.
  expect(picture('constructor')).toBeUndefined();
});
