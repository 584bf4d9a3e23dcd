import type { CartLine } from '@/core/model/cart';
import { halfHalfPrice } from './half-half-price';

const at = (here: string, there: string, more = {}) => [
  { id: 1, available: true, price: here, ...more },
  { id: 2, available: true, price: there },
];

const half = (here: string, there: string, ...options: object[]) =>
  [
    { id: 1, quantity: 1, selectedVariation: 7, sites: [], variations: [{ id: 7, sites: at(here, there) }] },
    ...options.map((option) => ({ is_modifier: true, quantity: 1, selectedVariation: 7, ...option })),
  ] as unknown as CartLine;

test.each([
  ['the average of the halves', [], 1, 19, 19],
  ['at another site', [{ sites: at('3.00', '5.00') }], 2, 23.5, 21],
  [
    'an option at the base’s own price',
    [{ sites: at('3', '5', { price_overrides: [{ target: 7, price: 4 }] }) }],
    1,
    21,
    19,
  ],
  ['an option that a whole dish would include', [{ sites: at('3', '5'), charge: false }], 1, 20.5, 19],
  ['an option taken away', [{ sites: at('3', '5'), quantity: -1 }], 1, 19, 19],
  ['a swap', [{ sites: at('3', '5') }, { sites: at('1', '1'), quantity: -1, swapPrice: -1 }], 1, 20, 19],
])('%s', (_name, options, siteId, price, subtotalPrice) => {
  const halves = [half('18.00', '20.00', ...options), half('20.00', '22.00')];
  expect(halfHalfPrice(halves, siteId)).toEqual({ price, subtotalPrice });
});
