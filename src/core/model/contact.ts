import type { SignedInCustomer } from './customer';

/** How a guest or a customer is reached. A detail that the backend didn't send is absent, which is not empty. */
export type ContactDetails = { firstName?: string; lastName?: string; email?: string; mobile?: string };

/** Stands in an order for a detail that its type doesn't ask for. */
export const notCollected = 'N/A';

export const contactOf = (user: SignedInCustomer): ContactDetails =>
  user
    ? {
        firstName: user.first_name ?? undefined,
        lastName: user.last_name ?? undefined,
        email: user.email ?? undefined,
        mobile: user.phone ?? undefined,
      }
    : { firstName: '', lastName: '', email: '', mobile: '' };

/** An address behind which Apple hides the real one; its owner wouldn't know it. */
export const isRelayAddress = (email: string) => email.includes('@privaterelay.appleid.com');
