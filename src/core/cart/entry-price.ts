import type { Id } from '@/core/model/id';
import { isVariation, type MenuSiteEntry, siteEntry } from '@/core/model/menu';
import { type Amount, readAmount } from '@/core/model/money';

/** What the price reads of a cart entry, of an option or of a product on its own sheet. */
export type PricedRecord = {
  sites?: MenuSiteEntry[] | null;
  price?: Amount | null;
  quantity?: Amount | null;
  type?: string;
  variations?: readonly { id: Id; sites: MenuSiteEntry[] }[] | null;
  selectedVariation?: Id | null;
  is_modifier?: boolean;
  deal?: boolean;
  halfHalf?: boolean;
  subtotalPrice?: Amount;
  charge?: boolean | null;
  swapPrice?: number | null;
  promotion_price?: Amount | null;
  /** Left on a product by an upsell that offers it. */
  promoCharge?: boolean;
  promoSurcharge?: Amount | null;
};

/** In what the places that price an entry differ. Without any, it is the menu's price of an entry in the cart. */
export type EntryPriceOptions = {
  /** False: a swap's credit is left out, and a removed option costs what one unit of it does. */
  credits?: boolean;
  /** What a deal covers: all of the entry, only options, or nothing, for the price without the deal. */
  covered?: 'everything' | 'options' | 'nothing';
  /** A price that a promotion gave the entry holds. */
  promotionPrice?: boolean;
  /** The record is offered to choose: an upsell's surcharge holds, and for a promotional product this price. */
  offer?: { promotionPrice?: Amount | null };
  /** The variation being chosen, in place of the entry's own. */
  variation?: Id | null;
  /** One unit, whatever the quantity. */
  singleUnit?: boolean;
  /** The quantity counts for a price of the entry's own too, not only for the site's. */
  ownPriceTimesQuantity?: boolean;
};

const isSet = <T>(value: T | null | undefined): value is T => value !== null && value !== undefined;

/** The price of an option at a site. Of the overrides for the chosen variation, the last one holds. */
function optionPrice(record: PricedRecord, siteId: Id | null, variation: Id | null | undefined) {
  const entry = siteEntry(record, siteId);
  const override = variation
    ? entry?.price_overrides?.findLast(({ target }) => isVariation(variation, target))
    : undefined;
  return readAmount((override ?? entry)?.price);
}

/** What one entry of a cart line costs at a site. Not rounded. */
export function cartEntryPrice(entry: PricedRecord, siteId: Id | null, options: EntryPriceOptions = {}): number {
  const { credits = true, covered = 'everything', offer, variation = entry.selectedVariation } = options;
  const quantity = readAmount(entry.quantity);
  const units = options.singleUnit || quantity <= 0 ? 1 : quantity;

  if (credits && isSet(entry.swapPrice)) return entry.swapPrice;
  if (credits && quantity <= 0 && entry.deal !== true) return 0;

  if (entry.charge === false && covered === 'everything') {
    return entry.halfHalf ? readAmount(entry.price) - readAmount(entry.subtotalPrice) : 0;
  }
  if (entry.charge === false && covered === 'options' && entry.is_modifier) return 0;

  if (offer && entry.promoCharge === false) return readAmount(entry.promoSurcharge);
  if (offer && entry.type === 'promotional_product' && isSet(offer.promotionPrice) && offer.promotionPrice !== 0) {
    return readAmount(offer.promotionPrice) * units;
  }
  if (options.promotionPrice && isSet(entry.promotion_price)) return readAmount(entry.promotion_price);

  if (!entry.sites) return readAmount(entry.price) * (options.ownPriceTimesQuantity ? units : 1);
  if (entry.variations) {
    const chosen = entry.variations.find(({ id }) => id === variation);
    return readAmount(siteEntry(chosen, siteId)?.price);
  }
  return optionPrice(entry, siteId, variation) * units;
}
