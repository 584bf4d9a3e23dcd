import { cartEntryPrice, type EntryPlace, type PricedRecord } from './entry-price';

const at = (price: number | string, more: object = {}) => [
  { id: 1, available: true, price: 99 },
  { id: 4, available: true, price, ...more },
];
const overrides = {
  price_overrides: [
    { target: 12, price: '2' },
    { target: '15', price: 1.8 },
  ],
};
const pizza: PricedRecord = {
  quantity: 3,
  selectedVariation: 21,
  sites: at(5),
  variations: [
    { id: 20, sites: at(12) },
    { id: 21, sites: at('14.50') },
  ],
};
const cheese: PricedRecord = { is_modifier: true, quantity: 2, sites: at(1.5, overrides) };
const halves: PricedRecord = { halfHalf: true, quantity: 1, price: 14, subtotalPrice: 12, variations: [] };

type Case = [name: string, entry: PricedRecord, price: number, place?: EntryPlace];

test.each<Case>([
  ['a product costs its chosen variation, whatever the quantity', pizza, 14.5],
  ['a variation that left the menu', { ...pizza, selectedVariation: 7 }, 0],
  ['a variation id of another type', { ...pizza, selectedVariation: '21' }, 0],
  ['an option counts by its quantity', cheese, 3],
  ['an option that the site lacks', { ...cheese, sites: [] }, 0],
  ['an override for the chosen variation', { ...cheese, selectedVariation: 12 }, 4],
  ['an override for one of the ids of a variation', { ...cheese, quantity: 1, selectedVariation: '7,12' }, 2],
  ['the last override that applies', { ...cheese, quantity: 1, selectedVariation: '12,15' }, 1.8],
  ['a removed option', { ...cheese, quantity: -1 }, 0],
  ['a removed option with a credit', { ...cheese, quantity: -1, swapPrice: -0.5 }, -0.5],
  ['no credit among free options', { ...cheese, quantity: -1, swapPrice: -0.5, charge: false }, 0],
  ['a deal without a quantity', { deal: true, sites: at(-5) }, -5],
  ['a record without sites', { quantity: 1, price: '3.20' }, 3.2],
  ['an entry that a deal covers', { ...pizza, charge: false }, 0],
  ['covered halves cost their options', { ...halves, charge: false }, 2],
  ['a promotion price means nothing on the menu', { ...pizza, promotion_price: 0 }, 14.5],

  ['checkout: a promotion price holds, 0 too', { ...pizza, promotion_price: 0 }, 0, 'checkout'],
  ['checkout: what a deal covers is free before that', { ...pizza, charge: false, promotion_price: 9 }, 0, 'checkout'],

  ['request: a removed option has its price', { ...cheese, quantity: -1, swapPrice: -0.5 }, 1.5, 'request'],

  ['summary: a covered product keeps its price', { ...pizza, charge: false }, 14.5, 'cart-row'],
  ['summary: a covered option is free', { ...cheese, charge: false }, 0, 'cart-row'],
  ['summary: covered halves keep their price', { ...halves, charge: false }, 14, 'cart-row'],
  ['summary: the list price has it all', { ...cheese, charge: false }, 3, 'list-price'],

  ['choosing: one unit, also of what a deal covers', { ...cheese, quantity: 3, charge: false }, 1.5, 'dish-option'],
  ['a half: an own price by the quantity', { quantity: 3, price: 2 }, 6, 'half'],
])('%s', (...[, entry, price, place = 'menu']) => {
  expect(cartEntryPrice(entry, '4', place)).toBe(price);
});
