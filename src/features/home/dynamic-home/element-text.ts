import type { SignedInCustomer } from '@/core/model/customer';

/** By the device's clock. */
export function getDayBasedOnTime(hour = new Date().getHours()) {
  if (hour < 11) return 'morning';
  if (hour < 14) return 'midday';
  return hour < 17 ? 'afternoon' : 'evening';
}

/** A text with the customer's details in it: where there is nothing to say, " {first_name}" goes with its blank. */
export const fillIn = (text: string, variables: readonly string[] | null | undefined, user: SignedInCustomer) =>
  (variables ?? []).reduce((filled, name) => {
    const value = user && Object.hasOwn(user, name) ? user[name as keyof typeof user] : undefined;
    return filled.replace(` {${name}}`, () => (value ? ` ${value}` : ''));
  }, text);
