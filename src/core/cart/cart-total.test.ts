import type { CartLine } from '@/core/model/cart';
import { getItemsTotal, promoPoints } from './cart-total';

const sites = (price: number) => [{ id: 4, available: true, price }];
const line = (...entries: object[]) => entries as unknown as CartLine;

const burger = line(
  { quantity: 1, selectedVariation: 1, sites: [], variations: [{ id: 1, sites: sites(15) }] },
  { is_modifier: true, quantity: 2, sites: sites(1.5) },
);
const halves = line({ halfHalf: true, quantity: 1, price: 20, variations: [], surcharges: [{ id: 1, price: '2' }] });
const deal = (type: string, price: number) => line({ deal: true, type, sites: sites(price) });

test.each([
  ['products with their options', [burger, burger], 36],
  ['a half & half item with its surcharge', [halves], 22],
  ['a fixed discount', [burger, deal('dollar_discount', -5)], 13],
  ['a percentage deal counts at checkout only', [burger, deal('percentage_discount', 20)], 18],
  ['a discount above the price', [burger, deal('dollar_discount', -50)], 0],
  ['nothing', [], 0],
])('the total of %s', (_, cart, total) => {
  expect(getItemsTotal(cart, '4')).toBe(total);
});

test('points that the cart spends', () => {
  expect(promoPoints([line({ loyaltyPointsUsed: 500 }), line({}), line({ loyaltyPointsUsed: 0 })])).toBe(500);
});
