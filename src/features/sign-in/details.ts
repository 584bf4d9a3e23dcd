import { type ContactDetails, contactOf, notCollected } from '@/core/model/contact';
import type { SignedInCustomer } from '@/core/model/customer';
import { accountDetails, changeCustomer } from '@/core/session/customer';

export type Detail = keyof ContactDetails;

/** What an order type calls each detail. */
const keys = { firstName: 'first_name', lastName: 'last_name', email: 'email', mobile: 'phone' } as const;

/** In the order in which they are asked for. */
export const details = Object.keys(keys) as Detail[];

/** The details that are asked for: all of them, or those that an order type collects. */
export const askedOf = (collected?: readonly string[]) =>
  details.filter((detail) => !collected || collected.includes(keys[detail]));

export const eachDetail = (read: (detail: Detail) => string | undefined): ContactDetails =>
  Object.fromEntries(details.map((detail) => [detail, read(detail)]));

/** What the sheet opens with: what the order has, and where that has nothing real, what the customer's record has. */
export function openingDetails(user: SignedInCustomer, given: ContactDetails = {}) {
  const stored = contactOf(user);
  return eachDetail((detail) => (given[detail] && given[detail] !== notCollected ? given[detail] : stored[detail]));
}

/** The record keeps what wasn't asked for. The e-mail address belongs to the sign-in, and is never sent. */
export function saveDetails(user: SignedInCustomer, entered: ContactDetails, asked: Detail[]) {
  const stored = contactOf(user);
  const { firstName, lastName, mobile } = eachDetail((detail) => (asked.includes(detail) ? entered : stored)[detail]);
  return changeCustomer({ first_name: firstName, last_name: lastName, phone: mobile, ...accountDetails() });
}
