import type { Order } from './order';

let read: (() => Order) | undefined;

/** Shares checkout's order while checkout is open. Returns the function that ends it. */
export function sharePreparedOrder(order: () => Order) {
  read = order;
  return () => {
    if (read === order) read = undefined;
  };
}

/** The order at checkout, by whose time, points and credit the sheets above it judge promotions. */
export const preparedOrder = () => read?.();
