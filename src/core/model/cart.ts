import type { Id } from './id';
import type { LoyaltyScheme } from './loyalty';
import type { OptionItem, Product } from './menu';
import type { Amount } from './money';
import type { Promotion } from './promotion';

/**
 * One unit of one item: its main entry, then an entry for each chosen option.
 * A quantity of three is three lines.
 */
export type CartLine = [CartMainEntry, ...CartModifierEntry[]];

export type CartMainEntry = CartProductEntry | HalfHalfEntry | DealEntry | ScopedDiscountEntry | LoyaltyRewardEntry;

export type CartEntry = CartMainEntry | CartModifierEntry;

/** Marks that a deal or a punch card leaves on the entries that it covers. */
export type DealStamps = {
  promotion_id?: Id;
  uniqueDealID?: string;
  combo_element_index?: number;
  hasMatch?: boolean | null;
  /** False: costs nothing. */
  charge?: boolean | null;
  loyalty_id?: Id;
  charge_for_modifiers?: boolean;
};

type LineMarks = {
  quantity: number | string;
  /** Just written back by the item editor; ignored when lines are compared. */
  orderItemEdited?: boolean;
};

export type CartProductEntry = Product &
  DealStamps &
  LineMarks & {
    imageUri?: string | null;
    categoryID?: Id;
    selectedVariation?: Id;
    notes?: string | null;
    upsell_id?: Id;
    promotion_price?: Amount;
    loyaltyPointsUsed?: number;
    /** On the customer's own line that a promotion made its product: what the line was before. */
    converted?: Pick<Product, 'type'>;
    surcharges?: LineSurcharge[];
    halfHalf?: undefined;
    deal?: undefined;
    isLoyalty?: undefined;
  };

export type HalfHalfEntry = DealStamps &
  LineMarks & {
    halfHalf: true;
    name: string;
    image: string;
    price: number;
    /** The price without the options: what a deal that covers the line takes off. */
    subtotalPrice: number;
    subcategories?: string[] | null;
    /** The products on offer for the halves, as JSON text. */
    products: string;
    variations: [];
    selectedVariation: 0;
    halves: CartLine[];
    surcharges?: LineSurcharge[];
    deal?: undefined;
    isLoyalty?: undefined;
  };

/** A deal on the whole order. */
export type DealEntry = Omit<Promotion, 'surcharges'> & {
  deal: true;
  quantity?: number | string;
  orderItemEdited?: boolean;
  uniqueDealID: string;
  price?: Amount;
  data?: Promotion;
  percentageAmount?: number;
  surcharges?: Promotion['surcharges'];
  halfHalf?: undefined;
  isLoyalty?: undefined;
};

/** A discount on the line before it; its type begins with "scoped_". */
export type ScopedDiscountEntry = DealEntry;

export type LoyaltyRewardEntry = Omit<LoyaltyScheme, 'image'> & {
  isLoyalty: true;
  quantity: number | string;
  orderItemEdited?: boolean;
  price: 0;
  uniqueDealID: string;
  halfHalf?: undefined;
  deal?: undefined;
};

export type LineSurcharge = { id: Id; name?: string; price: Amount; quantity?: number };

export type CartModifierEntry = Omit<OptionItem, 'quantity'> &
  DealStamps & {
    option_set_id: Id;
    option_set_name?: string;
    parent_option_set_id?: Id;
    parent_id?: Id;
    parent_index?: string | null;
    is_modifier: true;
    /** 1 for a chosen unit, -1 for a removed one. */
    quantity: number;
    includedModifier?: boolean;
    included?: boolean | null;
    /** When set, the entry's price everywhere in the cart. */
    swapPrice?: number | null;
    price?: Amount;
    selectedVariation?: Id;
  };

export const isDealLine = ([main]: CartLine) => main.deal === true;

export const isRewardLine = ([main]: CartLine) => main.isLoyalty === true;

export const isHalfHalfLine = ([main]: CartLine) => main.halfHalf === true;

/** Something to eat or drink, as against a deal or a reward. */
export type ItemLine = [CartProductEntry | HalfHalfEntry, ...CartModifierEntry[]];

export const isItemLine = (line: CartLine): line is ItemLine => !isDealLine(line) && !isRewardLine(line);

// A line's main entry, if it is of that kind.

export const dealOf = (line: CartLine) => (isDealLine(line) ? (line[0] as DealEntry) : undefined);

export const rewardOf = (line: CartLine) => (isRewardLine(line) ? (line[0] as LoyaltyRewardEntry) : undefined);

export const halfHalfOf = (line: CartLine) => (isHalfHalfLine(line) ? (line[0] as HalfHalfEntry) : undefined);

export const productOf = (line: CartLine) =>
  isItemLine(line) && !isHalfHalfLine(line) ? (line[0] as CartProductEntry) : undefined;

/** The promotion that a line is the deal of, is the product of, or is covered by. */
export const promotionIdOf = (line: CartLine) =>
  (isItemLine(line) ? line[0].promotion_id : dealOf(line)?.id) ?? undefined;

/** A discount on one line, which it stands behind. */
export const isDiscountLine = (line: CartLine) => dealOf(line)?.type.startsWith('scoped_') === true;

export const isFreeDeliveryLine = (line: CartLine) => dealOf(line)?.type === 'free_delivery';
