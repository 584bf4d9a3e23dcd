import type { Id } from '@/core/model/id';
import { isVariation, type MenuSiteEntry, siteEntry } from '@/core/model/menu';
import { type Amount, readAmount } from '@/core/model/money';

/** The fields of a cart entry, or of an option in the item editor, that decide its price. */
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
  /** Which entries are free when a deal has set `charge` to false: all, or only options. */
  covered?: 'everything' | 'options';
  /** Swap credits count and removed options cost nothing. Without this, a removed option costs its unit price. */
  credits?: boolean;
  /** `promotion_price` replaces the entry's own price. */
  promotionPrice?: boolean;
  /** The price of one unit, whatever the quantity. */
  singleUnit?: boolean;
  /** Multiplies the entry's own `price` by the quantity too, not only a site's price. */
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

  // Where a deal makes the options free, a swap has nothing to pay for, and gives no credit.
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
