import { findById, type Id } from './id';
import type { TimeWindow } from './menu';
import { type Amount, readAmount } from './money';

export type Promotion = {
  id: Id;
  name: string;
  description?: string;
  image?: string;
  type: PromotionType | (string & {});
  sites: PromotionSite[];
  visible?: boolean;
  claimed?: boolean;
  single_use?: boolean;
  single_use_per_order?: boolean;
  limit_participation?: boolean;
  limit_claims?: boolean;
  claim_limit?: number;
  claim_count?: number;
  can_combine?: boolean;
  can_combine_with_credit?: boolean;
  /** Checkout adds it by itself. */
  automatic?: boolean;
  pickup?: boolean;
  delivery?: boolean;
  days?: string[];
  /** Decide over `days`. */
  dates?: string[];
  minimum?: Amount | null;
  maximum?: Amount | null;
  minimum_scope?: string;
  maximum_scope?: string;
  /** "product" discounts one line, anything else the order. */
  application_level?: string;
  amount_limit?: number;
  combo_elements?: ComboElement[];
  categories?: Id[] | null;
  products?: Id[] | null;
  modifiers?: Id[] | null;
  includes?: Id[] | null;
  excludes?: Id[] | null;
  exclude_products?: Id[] | null;
  order_must_contain_item?: boolean;
  order_must_contain_products?: string[];
  order_must_contain_modifiers?: string[];
  charge_for_modifiers?: boolean;
  surcharges?: DealSurcharge[];
  button_text?: string;
  in_store?: boolean;
  instructions?: string;
  /** On a locked promotion: what unlocks it. */
  rules?: { completed: boolean }[];
  /** The brand's own banner, which is always to be had. */
  custom_banner?: boolean;
  /** What its banner does in place of leading to it: "order_history". */
  action?: string | null;
  use_banner_image?: boolean;
  /** The wide picture of a featured reward. */
  app_banner_image?: string | null;
  hide_add_button?: boolean;
};

export type PromotionType =
  | 'combo'
  | 'percentage_discount'
  | 'dollar_discount'
  | 'free_delivery'
  | 'promotional_product'
  | 'credit'
  | 'list_access';

export type PromotionSite = {
  id: Id;
  available: boolean;
  /** By type: the combo's price, the percentage, the amount off as a negative number, the product's price. */
  price?: Amount;
  loyalty_price?: number;
  time_restrictions?: Record<string, TimeWindow[]> | null;
  /** "hide": valid only inside the window; anything else: only outside it. */
  time_restriction_rule?: string;
  time_restriction_message?: string;
};

/** One item that a combo must hold. An empty or missing list restricts nothing. */
export type ComboElement = {
  name: string;
  category_id?: Id[] | null;
  product_id?: Id[] | null;
  includes?: Id[] | null;
  excludes?: Id[] | null;
  modifiers?: Id[] | null;
  charge?: boolean;
};

/** On what terms a promotion or a reward offers a product; they go with it into the cart. */
export type OfferTerms = {
  fromPromotions?: boolean;
  upsell_id?: Id;
  promotion_id?: Id;
  promotion_price?: Amount;
  charge_for_modifiers?: boolean;
  loyaltyPointsUsed?: number;
  hideQuantity?: boolean;
  notEnoughPoints?: boolean;
  /** The variations to choose from, and those that are left out. */
  includes?: Id[] | null;
  excludes?: Id[] | null;
};

/** What a dish costs within a combo: its own price unless that is included, and a surcharge on top. */
export type ComboPrice = { isIncluded?: boolean; surcharge?: number };

/** What stands in place of the price of a dish that a combo includes. */
export const includedPrice = ({ isIncluded, surcharge = 0 }: ComboPrice = {}) => (isIncluded ? surcharge : undefined);

export type DealSurcharge = {
  product_id: Id;
  name?: string;
  price: Amount;
  targets: Id[];
  combo_element_index?: number | null;
};

export type Upsell = {
  id: Id;
  name: string;
  description?: string;
  /** "upsell" offers products, "promotion" the steps of a combo. */
  type: string;
  /** "after_add" or "checkout". */
  location: string;
  sites: { id: Id; available: boolean }[];
  elements?: unknown;
  upsell_elements?: { categories: Id[]; products: Id[] };
  promotion_id?: Id;
  maximum_attempts?: number | string | null;
  conditions: UpsellCondition[];
};

export type UpsellCondition = {
  type: string;
  value?: string[] | number | string;
  values?: number[] | { categories: Id[]; products: Id[] };
  operator?: '>' | '<' | '==';
  quantity?: number | string;
};

/** What a code or a claim has granted. */
export type Reward = { id: Id; type: string; name: string; sites?: Id[] };

/** The answer to a code or a claimed reward. */
export type RedeemResult = { rewards?: Reward[]; errors?: { code?: string; detail: string } };

export type RewardKind = 'promotion' | 'points' | 'credit' | 'list';

const rewardKinds = new Map<string, RewardKind>([
  ['promotion', 'promotion'],
  ['free_delivery', 'promotion'],
  ['points', 'points'],
  ['loyalty_points', 'points'],
  ['credit', 'credit'],
  ['credits', 'credit'],
  ['list_access', 'list'],
]);

/** The backend has two words for most kinds. */
export const rewardKind = ({ type }: Reward) => rewardKinds.get(type);

export const changesBalance = (reward: Reward) => rewardKind(reward) === 'points' || rewardKind(reward) === 'credit';

// Flags come as booleans or as digits, and a missing one is neither on nor off. Nobody else interprets them.
export const isOn = (flag: unknown) => flag === true || flag === 1 || flag === '1';
export const isOff = (flag: unknown) => flag === false || flag === 0 || flag === '0' || flag === '';

/** Each customer has it once, and this one has had it. */
export const isClaimed = ({ single_use, claimed }: Promotion) => isOn(single_use) && isOn(claimed);

const cartTypes = ['promotional_product', 'combo', 'percentage_discount', 'dollar_discount', 'free_delivery'];

/** Whether checkout adds a promotion to the cart by itself. */
export const isAutomatic = (promotion: Promotion | undefined): promotion is Promotion =>
  promotion !== undefined && isOn(promotion.automatic) && cartTypes.includes(promotion.type);

/** What a promotion is at a site; a site without terms doesn't offer it. */
export const termsAt = ({ sites }: Pick<Promotion, 'sites'>, siteId: Id | null) => findById(sites, siteId);

/** The points that a promotion costs at a site, if it costs any. */
export function pointsPriceAt(promotion: Pick<Promotion, 'sites'>, siteId: Id | null) {
  const points = readAmount(termsAt(promotion, siteId)?.loyalty_price);
  return points > 0 ? points : undefined;
}

/** A discount or a combo: what the customer applies to the cart. */
export const isDeal = ({ type }: Promotion) => ['combo', 'dollar_discount', 'percentage_discount'].includes(type);

export const discountsOneLine = ({ application_level }: Promotion) => application_level === 'product';
