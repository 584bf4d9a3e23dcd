import { api } from '@/core/backend';
import type { PhoneNumber } from '@/core/contact/phone-number';
import { patience, within, withRequestTimeout } from '@/core/lifetime/within';
import type { Customer } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { changeCustomer, signedInId } from '@/core/session/customer';
import { checkCodeAlone } from '@/core/session/sign-in';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthCode } from '@/platform/auth/codes';
import { settings } from '@/platform/settings';
import { type ProofSteps, verifyingFailed } from './proof';

const resend = 'There was an error with verifying your mobile. Please resend a code and try again';

const linkFailures: Partial<Record<AuthCode, string>> = {
  'auth/invalid-verification-code': 'The code you entered is incorrect',
  'auth/code-expired': 'This code has expired. Please resend a code and try again',
  'auth/invalid-verification-id': resend,
  'auth/provider-already-linked': resend,
  'auth/network-error': verifyingFailed,
};

const anothersNumber = () =>
  `This mobile number has already been verified against another account. If you have changed accounts please contact support at ${settings.SUPPORT_EMAIL ?? ''}`;

/** The customer who has verified the number, in whichever of these forms their record holds it. */
async function holderOf(forms: string[]) {
  const company = store.getState().company?.id ?? '';
  const replies = await Promise.all(
    forms.map((phone) => withRequestTimeout(api.searchCustomerByVerifiedNumber({ company, phone }))),
  );
  const found = replies.find((reply) => reply !== 'INVALID_CUSTOMER');
  if (!found) return null;
  return found === 'REQUEST_FAILED' || !found.id ? 'REQUEST_FAILED' : found;
}

/** A signed-in customer's number becomes their verified one. */
export const forCustomer = (onRecorded: () => void): ProofSteps => ({
  isSpentByFailure: true,
  async check(id, digits, { international }) {
    const answer = await within(patience, auth.linkCode(id, digits), 'auth/network-error' as const);
    // The code was right; whether the number may move is for the backend to say.
    if (typeof answer !== 'string' || answer === 'auth/credential-already-in-use') return;
    // This one comes before any code is looked at, so it counts only for the number that is linked already.
    if (answer === 'auth/provider-already-linked' && auth.currentUser()?.phoneNumber === international) return;
    return { error: linkFailures[answer] ?? null };
  },
  async record({ stored, alsoStored }) {
    // The backend compares texts, so it refuses a number that another account has only where both are written alike.
    const holder = await holderOf(alsoStored);
    if (holder === 'REQUEST_FAILED') return { error: verifyingFailed };
    if (holder && !sameId(holder.id, signedInId())) return { error: anothersNumber() };
    const reply = await changeCustomer({ verified_number: stored });
    if (typeof reply === 'string')
      return { error: reply === 'INVALID_CUSTOMER_ACTION' ? anothersNumber() : verifyingFailed };
    onRecorded();
  },
});

/** A number that somebody holds, and the customer who has verified it, if any. */
export type ProvenNumber = { mobile: string; customer: Customer | null };

/** The number as the customer's record has it, or a record of the earlier app would not be found and taken over. */
export const verifiedNumberOf = ({ mobile, customer }: ProvenNumber) => customer?.verified_number || mobile;

/** Whoever signs in after proving a number needn't prove it again. One that is another's, the backend refuses. */
export async function recordProof(proven: ProvenNumber | undefined) {
  const { user } = store.getState();
  if (!proven || proven.customer?.provider || !user || user.verified_number) return;
  await changeCustomer({ verified_number: verifiedNumberOf(proven) });
}

/** Somebody who isn't signed in is looked up by their number. */
export const forVisitor = (onFound: (proven: ProvenNumber) => void): ProofSteps => ({
  isSpentByFailure: false,
  async check(id, digits) {
    const answer = await within(patience, checkCodeAlone(id, digits), 'auth/network-error' as const);
    if (answer === 'proven') return;
    return { error: answer === 'auth/network-error' ? verifyingFailed : 'Invalid code. Please try again' };
  },
  async record({ stored, alsoStored }: PhoneNumber) {
    const customer = await holderOf([stored, ...alsoStored]);
    if (customer === 'REQUEST_FAILED') return { error: verifyingFailed };
    onFound({ mobile: stored, customer });
  },
});
