import type { SignedInCustomer } from '@/core/model/customer';

/** A style of the account page, and after it the one for the customer's status. */
export const byStatus = (path: string, user: SignedInCustomer) =>
  user ? [`account_modal,${path}`, `account_modal,${path}_${user.status_id}`] : [`account_modal,${path}`];
