import type { Customer, SignInStep, SignUpPromptReason } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import { store } from '@/core/state/store';

const details = ['first_name', 'last_name', 'phone', 'email'] as const;

type Needs = {
  /** What the customer never gave is asked for too, not only what is empty. */
  absentCounts?: 'number' | 'all';
};

const lacksDetails = (customer: Customer, { absentCounts }: Needs) =>
  details.some((name) => customer[name] === '' || (absentCounts === 'all' && !customer[name]));

/** What is still to be asked of the customer after a step; null where nothing is in the way. */
export function missingStep(customer: Customer, done: SignInStep, needs: Needs = {}): SignInStep | null {
  if (done === 'sign-up' && lacksDetails(customer, needs)) return 'details';
  return done !== 'verification' && !customer.verified_number ? 'verification' : null;
}

type Options = Needs & {
  /** Opens this step whatever the record says. */
  from?: SignInStep;
};

/**
 * Leads a customer through sign-in, missing details and the proof of their number. Answers the last step that was
 * needed, or null where they left on the way.
 */
export async function signInFirst(reason?: SignUpPromptReason, { from, ...needs }: Options = {}) {
  const { user } = store.getState();
  const step = from ?? (user ? missingStep(user, 'sign-up', needs) : 'sign-up');
  if (!step) return { last: 'none' as const };
  return (await navigation.ask('signUp', { reason, step, ...needs })) ?? null;
}
