import { dishAt, onMenu } from '@/core/customise/dish';
import { offerMarks, termsOf } from '@/core/customise/line';
import { isRemoval } from '@/core/customise/options';
import { priceDish } from '@/core/customise/price';
import { type CartLine, type CartProductEntry, halfHalfOf, type ItemLine, productOf } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { isAutomatic, type Promotion, pointsPriceAt, termsAt } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import { promotedBy } from './promotional-product';

type Offers = { site: Site; menu: readonly Category[]; promotions: readonly Promotion[] };

/** The price or the coins that a promotion asks for its product. Checkout prices those that it adds by itself. */
function withPromotionPrice(line: CartLine, { site, promotions }: Offers): CartLine {
  const promotion = findById(promotions, promotedBy(line));
  const [main, ...options] = line as ItemLine;
  const { loyaltyPointsUsed: pointsHeld = 0, promotion_price: held, charge: _, ...product } = main as CartProductEntry;
  if (promotion?.type !== 'promotional_product' || (isAutomatic(promotion) && pointsHeld === 0)) return line;
  const points = pointsPriceAt(promotion, site.id) ?? 0;
  const price = termsAt(promotion, site.id)?.price;
  if (points === pointsHeld && (points > 0 || readAmount(price) === readAmount(held))) return line;
  return [{ ...product, ...offerMarks({ loyaltyPointsUsed: points, promotion_price: price }) }, ...options];
}

/** What a removed ingredient pays of an added one: it depends on the prices of both at the site. */
function withSwapCredits(line: CartLine, { site, menu }: Offers): CartLine {
  const main = productOf(line);
  const [, ...options] = line as ItemLine;
  const product = main && options.some(isRemoval) && onMenu(menu, main.id)?.product;
  if (!product) return line;
  const choice = { variation: findById(main.variations, main.selectedVariation), options };
  const terms = { ...termsOf(main, site), ...(main.converted && { optionsFree: false }) };
  const priced = priceDish(dishAt(product, site.id), choice, terms).options;
  if (priced.every(({ swapPrice }, at) => swapPrice === (options[at].swapPrice ?? null))) return line;
  return [main, ...options.map((option, at) => ({ ...option, swapPrice: priced[at].swapPrice }))];
}

/** The site's own surcharge on half & halves. */
function withHalfHalfSurcharge(line: CartLine, { site }: Offers): CartLine {
  const entry = halfHalfOf(line);
  if (!entry || !site.half_half) return line;
  const { surcharge } = site.half_half;
  const held = entry.surcharges?.[0];
  if (held?.id === surcharge?.id && readAmount(held?.price) === readAmount(surcharge?.price)) return line;
  const { surcharges: _, ...own } = entry;
  return [{ ...own, ...(surcharge && { surcharges: [surcharge] }) }];
}

/**
 * Renews the prices that were copied onto a line when it was made, for a change of site, menu or promotion. The same
 * line where nothing has changed. What the menu asks for dish and options isn't renewed: `orderableLines` takes such a
 * line out.
 */
export const withCurrentPrices = (line: CartLine, offers: Offers): CartLine =>
  [withPromotionPrice, withSwapCredits, withHalfHalfSurcharge].reduce((renewed, step) => step(renewed, offers), line);
