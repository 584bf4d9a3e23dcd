import { type CartLine, productOf } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import { isAvailableAt } from '@/core/model/menu';
import type { Promotion, Upsell } from '@/core/model/promotion';
import { promotionDisabled } from '@/core/offers/reasons-against';
import { canBeCovered, elementsOf, isCovered, passes } from '@/core/promotions/deal-match';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import type { AppState } from '@/core/state/app-state';
import { deviceTime } from '@/core/time/site-time';
import { upsellCandidates } from './candidates';
import { conditionsHold } from './conditions';

/** An upsell to show. One of the type "promotion" offers the combo in `promotion`. */
export type Offer = { upsell: Upsell; promotion?: Promotion };

/** How often each upsell was shown, by its id. */
export type Shown = Readonly<Record<Id, number>>;

type Occasion = { at: 'checkout' } | { at: 'after_add'; added: CartLine };

/** The indexes of the combo's elements that a line could fill. */
function elementsFitting(promotion: Promotion, line: CartLine) {
  const product = productOf(line);
  if (!product || !canBeCovered(line) || isCovered(product)) return [];
  return elementsOf(promotion).flatMap((element, at) => (passes(element, product) ? at : []));
}

const holds = ({ conditions }: Upsell, { orderItems, selectedStore }: PromotionContext, matched: number[] = []) =>
  conditionsHold(conditions, { cart: orderItems, siteId: selectedStore, today: deviceTime(), matched });

/** What an upsell offers on this occasion, if anything. A combo needs the dish just added to be part of it. */
function offerOf(upsell: Upsell, occasion: Occasion, context: PromotionContext): Offer | null {
  if (upsell.location !== occasion.at || !isAvailableAt(upsell, context.selectedStore)) return null;
  if (upsell.type !== 'promotion')
    return (upsell.elements ?? null) === null && holds(upsell, context) ? { upsell } : null;

  const promotion = findById(context.promotions, upsell.promotion_id);
  if (!promotion || !isAvailableAt(promotion, context.selectedStore) || promotionDisabled(promotion, context))
    return null;
  if (occasion.at === 'checkout' || elementsFitting(promotion, occasion.added).length === 0) return null;
  const matched = context.orderItems.flatMap((line) => elementsFitting(promotion, line));
  return holds(upsell, context, matched) ? { upsell, promotion } : null;
}

/** Whether `maximum_attempts` lets an upsell be shown again. The first time is always allowed. */
const mayShowAgain = ({ id, maximum_attempts: most = null }: Upsell, shown: Shown) =>
  !shown[id] || most === null || Number.parseInt(String(most), 10) > shown[id];

/**
 * Picks the upsell to show: the first that suits after a dish, the last at checkout, where all that suit count as
 * shown.
 */
export function nextUpsell(occasion: Occasion, context: PromotionContext & Pick<AppState, 'upsells'>, shown: Shown) {
  const suiting = context.upsells
    .filter((upsell) => mayShowAgain(upsell, shown))
    .flatMap((upsell) => offerOf(upsell, occasion, context) ?? []);
  const counted = occasion.at === 'checkout' ? suiting : suiting.slice(0, 1);
  const counts = counted.map(({ upsell: { id } }) => [id, (shown[id] ?? 0) + 1]);
  return { offer: counted.at(-1) ?? null, shown: { ...shown, ...Object.fromEntries(counts) } as Shown };
}

/** Whether the cart holds one of the products that an upsell offers. */
export function isTaken(upsell: Upsell, context: PromotionContext) {
  const { products } = upsellCandidates(upsell, context);
  return context.orderItems.some((line) => findById(products, productOf(line)?.id));
}

/**
 * Whether an upsell shown at checkout still suits the cart. "required_elements" never holds there: no combo is offered.
 */
export const conditionsValid = (upsell: Upsell, context: PromotionContext) =>
  !upsell.conditions?.some(({ type }) => type === 'required_elements') && holds(upsell, context);
