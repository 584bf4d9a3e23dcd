import type { Id } from '@/core/model/id';
import { isVariation, type MenuSiteEntry, siteEntry } from '@/core/model/menu';
import { type Amount, readAmount } from '@/core/model/money';

/** What the price reads of a cart entry, or of an option on its dish's sheet. */
export type PricedRecord = {
  sites?: MenuSiteEntry[] | null;
  price?: Amount | null;
  quantity?: Amount | null;
  variations?: readonly { id: Id; sites: MenuSiteEntry[] }[] | null;
  selectedVariation?: Id | null;
  is_modifier?: boolean;
  deal?: boolean;
  halfHalf?: boolean;
  subtotalPrice?: Amount;
  charge?: boolean | null;
  swapPrice?: number | null;
  promotion_price?: Amount | null;
};

export type EntryPlace = 'menu' | 'checkout' | 'request' | 'cart-row' | 'list-price' | 'half' | 'dish-option';

type PlaceRules = {
  /** What a deal makes free: all of the entry, or only options. */
  covered?: 'everything' | 'options';
  /** A swap's credit holds, and a removed option costs nothing; otherwise it costs what one unit of it does. */
  credits?: boolean;
  /** A price that a promotion gave the entry holds. */
  promotionPrice?: boolean;
  /** One unit, whatever the quantity. */
  singleUnit?: boolean;
  /** The quantity counts for a price of the entry's own too, not only for the site's. */
  ownPriceTimesQuantity?: boolean;
};

const placeRules: Record<EntryPlace, PlaceRules> = {
  menu: { covered: 'everything', credits: true },
  checkout: { covered: 'everything', credits: true, promotionPrice: true },
  request: { covered: 'everything' },
  'cart-row': { covered: 'options', credits: true },
  'list-price': { credits: true },
  half: { credits: true, ownPriceTimesQuantity: true },
  'dish-option': { singleUnit: true },
};

const isSet = <T>(value: T | null | undefined): value is T => value !== null && value !== undefined;

/** The price of an option at a site. Of the overrides for the chosen variation, the last one holds. */
function optionPrice(record: PricedRecord, siteId: Id | null) {
  const variation = record.selectedVariation;
  const entry = siteEntry(record, siteId);
  const override = variation
    ? entry?.price_overrides?.findLast(({ target }) => isVariation(variation, target))
    : undefined;
  return readAmount((override ?? entry)?.price);
}

/** What one entry of a cart line costs at a site. Not rounded. */
export function cartEntryPrice(entry: PricedRecord, siteId: Id | null, place: EntryPlace): number {
  const { covered, credits, promotionPrice, singleUnit, ownPriceTimesQuantity } = placeRules[place];
  const quantity = readAmount(entry.quantity);
  const units = singleUnit || quantity <= 0 ? 1 : quantity;

  // Options that cost nothing leave nothing for a swap's credit to pay for.
  if (credits && isSet(entry.swapPrice)) return entry.charge === false && covered ? 0 : entry.swapPrice;
  if (credits && quantity <= 0 && entry.deal !== true) return 0;

  if (entry.charge === false && covered === 'everything') {
    return entry.halfHalf ? readAmount(entry.price) - readAmount(entry.subtotalPrice) : 0;
  }
  if (entry.charge === false && covered === 'options' && entry.is_modifier) return 0;

  if (promotionPrice && isSet(entry.promotion_price)) return readAmount(entry.promotion_price);

  if (!entry.sites) return readAmount(entry.price) * (ownPriceTimesQuantity ? units : 1);
  if (entry.variations) {
    const chosen = entry.variations.find(({ id }) => id === entry.selectedVariation);
    return readAmount(siteEntry(chosen, siteId)?.price);
  }
  return optionPrice(entry, siteId) * units;
}
