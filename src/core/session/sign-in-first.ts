import type { Customer, SignedInCustomer, SignInStep, SignUpPromptReason } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import type { SceneAnswer, SceneParams } from '@/core/navigation/scenes';
import { store } from '@/core/state/store';

type Options = Omit<SceneParams<'signUp'>, 'reason' | 'step'> & {
  /** Opens this step whatever the record says. Of a guest only the details can be asked; otherwise they sign in first. */
  from?: SignInStep;
};

type Needs = Pick<Options, 'absentCounts' | 'contact'>;

const details = ['first_name', 'last_name', 'phone', 'email'] as const;

/** Checkout, which alone hands the order's details over, asks only for what the order type collects. */
function askedDetails({ contact }: Needs) {
  const collected = store.getState().customerOrderOptions.orderType?.collect_customer_data ?? [];
  return contact ? details.filter((name) => collected.includes(name)) : details;
}

const lacksDetails = (customer: Customer, needs: Needs) =>
  askedDetails(needs).some((name) => (needs.absentCounts === 'all' ? !customer[name] : customer[name] === ''));

const lacksProof = ({ verified_number }: Customer, { absentCounts }: Needs) =>
  verified_number === undefined ? absentCounts !== undefined : !verified_number;

/** What is still to be asked after a step; null where nothing is in the way. A guest has no number to prove. */
export function missingStep(user: SignedInCustomer, done: SignInStep, needs: Needs = {}): SignInStep | null {
  if (!user || done === 'verification') return null;
  if (done === 'sign-up' && lacksDetails(user, needs)) return 'details';
  return lacksProof(user, needs) ? 'verification' : null;
}

/**
 * Leads a customer through sign-in, missing details and the proof of their number. Answers the last step that was
 * needed and the details that were entered; false where a guest went back from the details, null where they left.
 */
export async function signInFirst(
  reason?: SignUpPromptReason,
  { from, ...options }: Options = {},
): Promise<SceneAnswer<'signUp'> | null> {
  const { user } = store.getState();
  const guestsStep = from === 'details' ? from : 'sign-up';
  // There is nothing to confirm where the order type collects nothing.
  const wanted = from === 'details' && askedDetails(options).length === 0 ? undefined : from;
  const step = user ? (wanted ?? missingStep(user, 'sign-up', options)) : guestsStep;
  if (!step) return { last: 'none' };
  return (await navigation.ask('signUp', { reason, step, ...options })) ?? null;
}
