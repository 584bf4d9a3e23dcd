import type { Customer } from '@/core/model/customer';

/** What the customer was on the way to when the sign-in came between. */
export type SignUpPromptReason = 'PROMOTIONS' | 'PROFILE' | 'LOYALTY' | 'REORDER' | 'REWARDSBALANCE' | 'PAYINSTORE';

export type SignInStep = 'sign-up' | 'details' | 'verification';

const details = ['first_name', 'last_name', 'phone', 'email'] as const;

type Options = {
  /** Details that the customer never gave are asked for too, not only those that are empty. */
  absentCounts?: boolean;
};

const lacksDetails = (customer: Customer, { absentCounts }: Options) =>
  details.some((name) => customer[name] === '' || (absentCounts && !customer[name]));

/** What is still to be asked of the customer after a step; null where nothing is in the way. */
export function stepAfter(done: SignInStep, customer: Customer, options: Options = {}): SignInStep | null {
  if (done === 'sign-up' && lacksDetails(customer, options)) return 'details';
  return done !== 'verification' && !customer.verified_number ? 'verification' : null;
}
