/*
 * Checks that a line already in the cart takes on what the site and its promotions ask now. Each
 * case builds a line under one set of offers and passes it to `withCurrentPrices` with another.
 * Where nothing has changed, the very same line must come back.
 */
import { lineOf, offerMarks } from '@/core/customise/line';
import { burgerDish, idOf, tapped } from '@/core/fixtures/dish';
import { atSite, halves, line, promotion, shop, tea } from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Category } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import type { HalfHalfSettings, Site } from '@/core/model/site';
import { withCurrentPrices } from './current-prices';

const { site } = shop();
/**
 * A gift sold at one site, for money, for coins, or for nothing when both are 0.
 */
const costing = (price: number, loyalty_price = 0): Promotion =>
  promotion('gift', 'promotional_product', 0, { sites: [{ ...atSite(price)[0], loyalty_price }] });
const offers = (more: Partial<Site> = {}, promotions: Promotion[] = []) => ({
  site: { ...site, ...more },
  menu: [{ id: 1, name: '', sites: atSite(), products: [burgerDish.product] }] as Category[],
  promotions,
});

test('what a swap takes off follows the site', () => {
  const choice = { variation: burgerDish.variations[0], options: tapped(burgerDish, ['Rye']) };
  const swapped = lineOf(burgerDish, choice, { swapping: true });
  // The first entry is the dish itself, so only the options after it are searched. The White that
  // was swapped out stays in the line and carries the credit.
  const creditOf = ([, ...options]: CartLine) => options.find(({ id }) => id === idOf('White'))?.swapPrice;
  expect(creditOf(swapped)).toBe(-0.8);
  const unswapped = withCurrentPrices(swapped, offers({ ingredient_swapping: false }));
  expect(creditOf(unswapped)).toBeNull();
  // Switching swaps on again restores the credit of -0.8, so the line must still hold enough to
  // work it out.
  expect(withCurrentPrices(unswapped, offers({ ingredient_swapping: true }))).toEqual(swapped);
});

test.each<[string, Promotion, Promotion, object]>([
  ['a price', costing(1), costing(2), { promotion_price: 2 }],
  ['a price for what was free', costing(0), costing(2), { promotion_price: 2 }],
  ['nothing for what had a price', costing(2), costing(0), { promotion_price: 0, charge: false }],
  ['other coins', costing(0, 300), costing(0, 400), { loyaltyPointsUsed: 400, charge: false }],
  ['money instead of coins', costing(0, 300), costing(3), { promotion_price: 3 }],
])('a promotion that now asks %s', (_, before, now, marks) => {
  // Marks the line just as the offer would when it is chosen, so that the starting line is a
  // realistic one.
  const marksOf = (offer: Promotion) => {
    const [{ price, loyalty_price }] = offer.sites;
    return offerMarks({ promotion_id: offer.id, promotion_price: price, loyaltyPointsUsed: loyalty_price });
  };
  const chosen = line(tea, marksOf(before));
  // `toEqual` ignores undefined fields, so a mark that no longer applies may be left as undefined.
  // `toBe` is stricter: with the price unchanged, a mere copy would fail.
  expect(withCurrentPrices(chosen, offers({}, [now]))).toEqual(line(tea, { promotion_id: 'gift', ...marks }));
  expect(withCurrentPrices(chosen, offers({}, [before]))).toBe(chosen);
});

test('a half & half has the surcharge of its site', () => {
  const half_half = { enabled: true, surcharge: { id: 3, name: 'Two in one', price: '2' } } as HalfHalfSettings;
  expect(withCurrentPrices(halves, offers({ half_half }))[0]).toMatchObject({ surcharges: [half_half.surcharge] });
  // With no change to the site, the halves come back as the same object.
  expect(withCurrentPrices(halves, offers())).toBe(halves);
});
