import type { CartLine } from './cart';
import type { ClientInfo } from './client-info';
import type { Id } from './id';
import type { Amount } from './money';
import type { OrderType } from './order-type';
import type { SiteSurcharge } from './site';

/** An order as it is sent. One that repeats a past order leaves its make time, type id and origin to the backend. */
export type OrderPayload = {
  /** The same for every attempt at the same order, so that the backend places it once. */
  idempotency_key: string;
  /** Seconds. */
  make_time?: number;
  site_id: Id;
  customer: {
    id: Id | null;
    first_name: string;
    last_name: string;
    email: string;
    phone: string;
    delivery_details?: {
      address: string;
      short_address?: string;
      subpremise?: string;
      latitude: number;
      longitude: number;
      place_id?: string;
      estimate_id?: string;
      contactless?: boolean;
    };
    fcm_token?: string | null;
  };
  order: {
    notes: string;
    type: 'pickup' | 'delivery';
    type_id?: Id;
    reorder?: true;
    make_type: 'asap' | 'scheduled';
    sub_total: number;
    total_price: number;
    loyalty_points: number;
    credit?: number;
    /** A reorder's word for `credit`. */
    credits?: 0;
    promotion_points: number;
    item_count: number;
    items: OrderItemRecord[];
    type_data?: { id: Id; value: boolean | string }[];
    promotions?: PromotionReference[];
    surcharges?: { id: Id; name: string; price: number }[];
    /** "DD/MM/YYYY" and "h:mma" in the site's time zone. */
    make_date?: string;
    make_time?: string;
    delivery_zone_id?: Id;
    /** Text with two decimals, but the number 0 with free delivery. */
    delivery_fee?: Amount;
  };
  payment: {
    method_id?: Id;
    type: string;
    amount: number;
    token?: Id;
    card_cvn?: string;
    payment_intent_id?: string;
    authorization_id?: string;
  };
  origin?: 'kiosk' | null;
  kiosk_id?: Id | null;
  client?: ClientInfo;
};

/** An earlier try at an order, which may have been placed: how it was to be paid. */
export type EarlierTry = Pick<OrderPayload['payment'], 'type' | 'amount'> & {
  /** The money was taken before the order was sent. */
  charged?: true;
  /** Its notes, table and time as text, where those of the later try are others. */
  otherDetails?: string;
};

/** What may differ between two tries at the same order: its notes, what was entered for its type, and its time. */
export type OrderDetails = Pick<OrderPayload['order'], 'notes' | 'type_data' | 'make_type' | 'make_date' | 'make_time'>;

export type PromotionReference = {
  id: Id;
  number?: number | string;
  charge?: boolean | null;
  price?: Amount;
  name?: string;
  type?: string;
  /** In past orders: the points that one unit cost. */
  loyalty_price?: number;
};

/** Equal cart lines of an order, in the order that is sent and in the order history. */
export type OrderItemRecord = {
  product_id?: Id;
  variation_id: Id;
  category_id?: Id;
  name: string;
  price: Amount;
  quantity: number;
  notes?: string | null;
  promotion?: PromotionReference;
  loyalty?: { id: Id };
  upsell?: { id: Id };
  surcharges?: { id: Id; name?: string; price: Amount; quantity?: number; promotion?: PromotionReference }[];
  modifiers: OrderModifierRecord[];
  line_price: number;
  sides?: OrderSideRecord[];
  /** In past orders: a second id under which the menu may have the product. */
  original_id?: Id;
  /** In past orders. */
  promotional_product?: boolean;
};

export type OrderModifierRecord = {
  quantity: number;
  price: Amount;
  name: string;
  id: Id;
  modifier_list_id: Id;
  /** In past orders: what a removed ingredient was credited with, below 0. */
  swapPrice?: Amount | null;
  promotion?: PromotionReference;
  modifiers?: OrderModifierRecord[];
};

export type OrderSideRecord = Pick<
  OrderItemRecord,
  'product_id' | 'variation_id' | 'category_id' | 'name' | 'price' | 'promotion' | 'modifiers' | 'line_price'
> & { quantity: 0.5 };

/** The backend's answer to an order. */
export type PlacedOrder = {
  order_id: Id;
  pos_order_id?: Id | null;
  uber_order_id?: Id | null;
  firebase_order_id?: string | null;
  firebase_path?: string | null;
  /** Such as "Friday, Mar 8th - 5:30pm", in the site's time zone. */
  ready_at?: string | null;
  /** The same in unix seconds. */
  ready_at_time?: number | null;
  points_earned?: number;
  order_tracking_url?: string | null;
};

export type OrderStatusValue =
  'PENDING' | 'ACCEPTED' | 'PREPARING' | 'READY' | 'DELIVERING' | 'COMPLETED' | 'DECLINED' | 'AWAITING';

export type OrderStatusReply = {
  status?: OrderStatusValue;
  title?: string;
  message?: string;
  pos_order_id?: Id | null;
};

/** The order that the app follows after it was placed. */
export type ActiveOrder = {
  /** The backend's id of the order. */
  portal_id: Id;
  pos_id?: Id | null;
  uber_id?: Id | null;
  firebase_order_id?: string | null;
  firebase_path?: string | null;
  site_id: Id;
  storeName: string;
  storeAddress: string;
  deliveryAddress?: string;
  /** Dates come back from the device as text. */
  datetime: Date | string;
  serverTime?: Date | string | number | null;
  timezone: string;
  customerEmail?: string;
  customerFirstName?: string;
  customerPhone?: string;
  customerSurname?: string;
  orderDateTime?: Date | string;
  orderTimeType: 'asap' | 'custom';
  orderType: OrderType;
  /** Seconds. */
  makeTime?: number;
  /** Such as "Friday, Mar 8th - 5:30pm", in the order's time zone. */
  readyAt?: string | null;
  /** Unix seconds; set on an order placed by one-touch reorder. */
  readyAtTime?: number | string | null;
  automaticSurcharges?: { data: SiteSurcharge; total: number }[];
  percentageDiscounts?: number;
  surchargesTotal?: number;
  rounding?: number;
  subtotalPrice?: number;
  totalOrderPrice: number;
  paymentMethod?: string;
  /** It may stand in place of these figures: the backend answers both tries alike. */
  otherTry?: EarlierTry;
  discountAmount?: number;
  deliveryFee?: Amount;
  order: CartLine[];
  points_earned?: number | string;
  order_tracking_url?: string | null;
  status?: OrderStatusValue | OrderStatusReply;
  rejectedTitle?: string;
  rejectedMessage?: string;
  reviewed?: boolean;
  /** The customer who has signed out since. */
  leftBy?: Id;
};

/** A past order. */
export type OrderHistoryEntry = {
  id: Id;
  /** Unix seconds. */
  time: number;
  /** In any letter case. */
  order_status: string;
  site_id: Id;
  site: { name: string; address: string };
  customer?: { delivery_details?: { address?: string; short_address?: string } };
  /** `amount_refunded` is in cents. */
  payment?: { status?: string; amount_refunded?: number | string };
  uber_order_id?: Id | null;
  points_earned?: number | string;
  order: {
    /** "pickup", "delivery" or "in_store". */
    type: string;
    sub_total: Amount;
    credit?: Amount;
    delivery_fee?: Amount;
    total_price: Amount;
    notes?: string;
    promotions?: PromotionReference[] | null;
    items: OrderItemRecord[];
  };
};

/** The backend may leave the list out. */
export const itemsOf = (entry: OrderHistoryEntry | undefined) => entry?.order?.items ?? [];

/** The status of a followed order, which is stored as the word or as the whole reply. */
export const orderStatus = ({ status }: Pick<ActiveOrder, 'status'>): OrderStatusValue | undefined =>
  typeof status === 'object' && status !== null ? status.status : status;

export const isOver = (status: OrderStatusValue | undefined) => status === 'COMPLETED' || status === 'DECLINED';

/** What an order carries to show that it is paid, or to be charged with. */
export type Payment = Pick<OrderPayload['payment'], 'token' | 'card_cvn' | 'payment_intent_id' | 'authorization_id'>;

/** A request for money at a provider, stored before it is made. The provider tells by the code whether it charged. */
export type ChargeAttempt = { code: string } & (
  | { of: 'apple_pay' }
  | { of: 'reader'; intentId: string }
  | {
      of: 'eway';
      /** Where the card form was sent. An earlier version of the app removed it once the form was answered. */
      openForm?: string;
    }
);
