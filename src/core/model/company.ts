import type { Id } from './id';
import type { CardProvider } from './payment';

export type Company = {
  id: Id;
  name: string;
  pos_platform?: string;
  credit_enabled?: boolean;
  apply_all_credit?: boolean;
  credit_application_phase?: 'before_delivery_fee' | 'after_delivery_fee';
  loyalty_enabled?: boolean;
  checkin_enabled?: boolean | number | string;
  allergen_notice?: string | null;
  referral_program?: { name: string; description: string; image: string; share_message: string } | null;
  /** Variations shown in sections, with the sections' titles by category id. */
  split_variation_selection?: { enabled: boolean; section_titles: Record<string, string[]> } | null;
  payment_provider?: PaymentProvider;
};

/** Where credit comes off: before the delivery fee, which it then can't pay, unless the brand says otherwise. */
export const creditPhase = (company: Pick<Company, 'credit_application_phase'> | null) =>
  company?.credit_application_phase === 'after_delivery_fee' ? 'after_delivery_fee' : 'before_delivery_fee';

export const offersCheckIn = (company: Company | null) => Number(company?.checkin_enabled) === 1;

/** The credentials stay in memory: the device keeps the company without them. */
export type PaymentProvider = {
  type: CardProvider;
  key?: string;
  pay_now_api_key?: string;
  api_key?: string;
  password?: string;
};

/** Asks for an update of the app. */
export type AppStatus = {
  /** The notice can be dismissed only when this is false. */
  required?: boolean;
  title: string;
  message: string;
  image?: string;
  button_text?: string;
  secondary_button_text?: string;
  /** The app's page in the store. */
  url?: string;
};

export type SiteAlert = {
  id: Id;
  /** "alert_on_load", "alert_on_cart_load", "alert_on_delivery_confirm", "public_holiday_message" or "allergen_notice". */
  type: string;
  sites: string[];
  /** Dates such as 25 December in any letter case; empty means every day. */
  dates: string[];
  name: string;
  message: string;
  image?: string;
  button_text?: string;
  /** Minutes after which a seen alert shows again. */
  timeout?: number | null;
};
