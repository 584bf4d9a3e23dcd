import type { Id } from '@/core/model/id';
import type { OrderHistoryEntry, OrderStatusValue, PlacedOrder } from '@/core/model/order';

export type Order = {
  entry: OrderHistoryEntry;
  status: OrderStatusValue;
  /** Null for a guest. */
  customer_id: Id | null;
  idempotency_key: string;
  /** What its sender was told, and is told again for the same key. */
  reply: PlacedOrder;
  /** Coins and one-time deals to give back if the site turns it down. */
  coinsSpent: number;
  claimed: Id[];
  review?: { rating: number; comment: string };
};
