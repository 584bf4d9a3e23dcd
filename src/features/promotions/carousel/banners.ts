import { isOn, type Promotion, termsAt } from '@/core/model/promotion';
import { type Reason, reasonsAgainst } from '@/core/offers/reasons-against';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { configured } from '@/core/theme';

/** The brand's own banner, then the promotions that can be had at the store. */
export function bannersOf({ promotions, selectedStore }: PromotionContext): Promotion[] {
  const own = configured<Partial<Promotion> & { show?: boolean }>('promotions,custom_banner', {});
  const listed = promotions.filter(
    (each) => !isOn(each.claimed) && each.visible !== false && isOn(termsAt(each, selectedStore)?.available),
  );
  return own.show === true ? [{ id: 'custom_banner', name: '', type: '', sites: [], ...own }, ...listed] : listed;
}

/**
 * The badge of a banner that can't be tapped, or null. Too few points and other deals are explained in the deal's
 * sheet.
 */
export function badgeOf(banner: Promotion, context: PromotionContext) {
  const against = reasonsAgainst(banner, context);
  const has = (reason: Reason) => against.includes(reason);
  if (has('second-percentage') || has('deal-taken') || has('applied') || (context.user && has('product-taken')))
    return 'Applied';
  if (has('not-here') && !banner.custom_banner) return 'Unavailable';
  return has('claimed') ? 'Claimed' : null;
}
