import type { Customer, SignedInCustomer, SignInStep, SignUpPromptReason } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import type { SceneAnswer, SceneParams } from '@/core/navigation/scenes';
import { store } from '@/core/state/store';

type Options = Omit<SceneParams<'signUp'>, 'reason' | 'step'> & {
  /** Opens this step whatever the record says. Of a guest only the details can be asked; otherwise they sign in first. */
  from?: SignInStep;
};

type Needs = Pick<Options, 'absentCounts'>;

const details = ['first_name', 'last_name', 'phone', 'email'] as const;

const lacksDetails = (customer: Customer, { absentCounts }: Needs) =>
  details.some((name) => (absentCounts === 'all' ? !customer[name] : customer[name] === ''));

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
  const step = user ? (from ?? missingStep(user, 'sign-up', options)) : guestsStep;
  if (!step) return { last: 'none' };
  return (await navigation.ask('signUp', { reason, step, ...options })) ?? null;
}
