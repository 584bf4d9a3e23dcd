import type { CartLine } from '@/core/model/cart';
import type { Message } from '@/core/model/checkout-message';
import type { ContactDetails } from '@/core/model/contact';
import type { Id } from '@/core/model/id';
import type { PaymentType } from '@/core/model/payment';
import { type Site, siteById } from '@/core/model/site';
import type { ChosenCard } from '@/core/payments/payment-choice';
import { defaultPaymentType } from '@/core/payments/payment-methods';
import { keptTime } from '@/core/setup/kept-time';
import type { AppState } from '@/core/state/app-state';
import type { OrderTime } from '@/core/time/order-time';

/** What the order is paid with. The points, credit and payment sheets write it, and `settle`. */
export type Spend = {
  /** 100 are worth one currency unit. */
  points: number;
  credit: number;
  /** The customer's choice. It stays while nothing is due. */
  type: PaymentType;
  /** Nothing was due when `settle` last ran. Once something is again, the default way to pay comes back. */
  free: boolean;
};

/** Which of the promotions and rewards that checkout adds by itself the customer has removed. Only `settle` writes it. */
export type Removals = {
  /** A snapshot of the cart as it was last settled, to tell what has left it since. */
  lastSettled: readonly CartLine[];
  /** Promotions and punch cards that add nothing until the cart changes again; what they still hold stays. */
  justRemoved: { promotions: Id[]; rewards: Id[] };
  /** Promotions whose product costs money: it stays out for the rest of this order. */
  keptOut: Id[];
};

/** The order in preparation, less what the store holds: cart, promotions, customer, order type and address. */
export type Order = {
  /** As it was fetched for this order; it holds while it is the selected site. */
  site: Site | null;
  time: OrderTime;
  spend: Spend;
  deals: Removals;
  contact: ContactDetails;
  notes: string;
  /** The saved card that pays. A typed one stays in the payment sheet. */
  card: ChosenCard;
  /** The name to call out, and where the receipt goes. */
  kiosk: { nameForOrder: string; emailForReceipt: string };
  message: Message | null;
};

/** What a new order takes over from the last one. */
type OrderState = Pick<AppState, 'customerOrderOptions' | 'kioskMode' | 'sites' | 'selectedStore'>;

export function newOrder({ customerOrderOptions, kioskMode, sites, selectedStore }: OrderState): Order {
  const { orderType, orderNotes, firstName, lastName, email, mobile } = customerOrderOptions;
  const type = defaultPaymentType({ site: siteById(sites, selectedStore) ?? {}, orderType });
  return {
    site: null,
    time: keptTime(),
    spend: { points: 0, credit: 0, type, free: false },
    deals: { lastSettled: [], justRemoved: { promotions: [], rewards: [] }, keptOut: [] },
    contact: { firstName, lastName, email, mobile },
    notes: orderNotes ?? '',
    card: { saved: null },
    kiosk: { nameForOrder: kioskMode.nameForOrder ?? '', emailForReceipt: '' },
    message: null,
  };
}
