import type { Id } from './id';

export type OrderKind = 'pickup' | 'delivery';

export type OrderType = {
  id: Id;
  name?: string;
  /** "pickup", "delivery" or "other"; the app's own quick reorder is "reorder". */
  type: string;
  /** What an "other" type works like. */
  based_on?: OrderKind;
  collect_data?: boolean;
  data?: OrderTypeDataField[];
  /** Contact details asked of a guest: "first_name", "last_name", "email", "phone". */
  collect_customer_data?: string[];
  /** Ids of the site's payment methods; empty means all. */
  payment_methods?: Id[];
  show_make_time?: boolean;
  only_visible_when_selected?: boolean;
  hide_others_when_selected?: boolean;
  message?: string;
  order_confirmation_screen?: string;
  integration?: { type: string; estimate_id?: string };
};

export type OrderTypeDataField = {
  id: Id;
  name: string;
  /** "data_source", "checkbox", "contactless_delivery_checkbox", "text" or "number". */
  type: string;
  on_by_default?: boolean;
  options?: { id: Id; name: string }[];
};

export type OrderTypeDataValue = {
  id: Id;
  name: string;
  valid: boolean;
  type: string;
  value: boolean | string;
};

/** What was entered for each order type, by its id; the entries follow the order of its `data`. */
export type OrderTypeData = Record<string, OrderTypeDataValue[]>;

/** Whether orders of this type work like pickup or like delivery; some are neither. */
export const orderKind = (type: Pick<OrderType, 'type' | 'based_on'> | null | undefined): OrderKind | undefined => {
  const kind = type?.type === 'other' ? type.based_on : type?.type;
  return kind === 'pickup' || kind === 'delivery' ? kind : undefined;
};

export const isDelivery = (type: Pick<OrderType, 'type' | 'based_on'> | null | undefined) =>
  orderKind(type) === 'delivery';

export const isPickup = (type: Pick<OrderType, 'type' | 'based_on'> | null | undefined) => orderKind(type) === 'pickup';
