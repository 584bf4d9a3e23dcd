import { tryPassword } from '@/core/account/password';
import { api } from '@/core/backend';
import { formatDate } from '@/core/contact/birth-date';
import { patience, within, withRequestTimeout } from '@/core/lifetime/within';
import type { Customer } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { authUserId } from '@/core/session/customer';
import { registerOnceAllowed } from '@/core/session/messages';
import { register, signIn, signOut } from '@/core/session/sign-in';
import { setTempUserDetails, setVerifiedNumber } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { diallingAtStore, readNumberAtStore } from '@/features/sign-in/number/selected-store';
import { type ProvenNumber, verifiedNumberOf } from '@/features/sign-in/number/steps';
import { auth } from '@/platform/auth';
import type { Provider } from '@/platform/auth/contract';

/** Why a step failed, and the field that it is about. */
export type Failure = { text: string; field?: 'email' | 'password' | 'mobile' };

/** "left": the person changed their mind, or there is nothing to tell. */
export type Outcome = 'done' | 'left' | Failure;

const network: Failure = {
  text: 'We were unable to process this request. Please check your internet connection and try again',
};
const badEmail: Failure = { field: 'email', text: 'Invalid email format' };
/** Beside no field: that would tell a stranger whether the address has an account. */
const incorrect: Failure = { text: 'Your email or password is incorrect. Please check your details and try again' };
/** The service keeps the password of a deleted account, and of one whose registration was cut off. */
const noCustomer: Failure = {
  text: 'There is no account for this email address. Please create one with the same email address and password',
};
const emailTaken: Failure = { field: 'email', text: 'An account using this email address aleady exists' };
const numberTaken: Failure = { field: 'mobile', text: 'An account using this phone number already exists' };
const weakPassword: Failure = { field: 'password', text: 'Your password strength is too weak' };
const facebookFailed: Failure = {
  text: 'An account already exists with the same email address but different sign-in method. Please try signing in with a different method',
};

const enterWith = (email: string, password: string) =>
  signIn(() => tryPassword(password, (each) => auth.signInWithPassword(email, each)));

export async function logIn(email: string, password: string): Promise<Outcome> {
  const entry = await enterWith(email, password);
  if (entry === 'customer') return 'done';
  if (entry === 'no-customer') {
    await signOut();
    return noCustomer;
  }
  if (entry === 'auth/user-not-found' || entry === 'auth/wrong-password') return incorrect;
  return entry === 'auth/invalid-email' ? badEmail : network;
}

/** It never tells whether the address has an account. */
export async function sendResetEmail(email: string): Promise<Outcome> {
  const answer = await within(patience, auth.sendPasswordReset(email), 'auth/network-error' as const);
  return answer === 'auth/network-error' || answer === 'auth/not-here' ? network : 'done';
}

export async function socialLogin(provider: Provider, proven?: ProvenNumber): Promise<Outcome | 'no-email'> {
  // Whoever becomes a new customer gets this number, unless somebody else has proven it or it has an account already.
  store.dispatch(setVerifiedNumber(proven && !proven.customer?.provider ? verifiedNumberOf(proven) : null));
  const refused = provider === 'facebook' ? facebookFailed : 'left';
  const identity = await auth.identify(provider);
  if (identity === 'cancelled') return 'left';
  if (typeof identity === 'string') return identity === 'no-email' ? identity : refused;
  // The same holds for the names that Apple gave for somebody else.
  store.dispatch(setTempUserDetails(identity.names ?? null));

  const entry = await signIn(() => auth.signInWith(identity));
  if (entry === 'customer') return 'done';
  if (entry === 'no-customer') await signOut();
  return entry === 'no-customer' || entry === 'failed' ? network : refused;
}

export type NewAccount = Record<'firstName' | 'lastName' | 'email' | 'dob' | 'mobile' | 'password', string> & {
  allows_marketing: boolean;
};

/** The record that has the number is the person's own: from the earlier app, or from a try whose reply was lost. */
const isOwn = (holder: Customer, { email }: NewAccount, proven?: ProvenNumber) =>
  (proven?.customer && !proven.customer.provider && sameId(proven.customer.id, holder.id)) ||
  (holder.provider === 'email' && holder.email?.toLowerCase() === email.toLowerCase());

/** Signs in to a new account, or to the one that an earlier try has left without a customer. */
async function openAccount({ email, password }: NewAccount) {
  const entry = await signIn(() => auth.createAccount(email, password));
  if (entry !== 'auth/email-already-in-use') return entry;
  const again = await enterWith(email, password);
  return again.startsWith('auth/') && again !== 'auth/network-error' ? entry : again;
}

/** Every customer who has the number, however their record writes it. */
async function holdersOf(mobile: string) {
  const { company, selectedStore: site_id } = store.getState();
  const forms = [mobile, ...(readNumberAtStore(mobile, diallingAtStore())?.alsoStored ?? [])];
  const replies = await Promise.all(
    forms.map((phone) => withRequestTimeout(api.searchCustomerByPhone({ company: company?.id ?? '', site_id, phone }))),
  );
  if (replies.includes('REQUEST_FAILED')) return 'REQUEST_FAILED';
  return replies.filter((reply) => typeof reply !== 'string');
}

export async function createAccount(form: NewAccount, proven?: ProvenNumber): Promise<Outcome> {
  const holders = await holdersOf(form.mobile);
  if (holders === 'REQUEST_FAILED') return network;
  if (!holders.every((holder) => isOwn(holder, form, proven))) return numberTaken;

  const entry = await openAccount(form);
  if (entry === 'customer') return 'done';
  if (entry === 'auth/invalid-email') return badEmail;
  if (entry === 'auth/weak-password') return weakPassword;
  if (entry === 'auth/email-already-in-use') return emailTaken;
  if (entry !== 'no-customer') return network;

  const isRegistered = await register({
    first_name: form.firstName.trim(),
    last_name: form.lastName.trim(),
    email: form.email,
    photo: '',
    phone: form.mobile,
    ...(proven && { phone: proven.mobile, verified_number: verifiedNumberOf(proven) }),
    firebase_id: authUserId(),
    provider: 'email',
    dob: formatDate(form.dob),
    allows_marketing: form.allows_marketing,
  });
  if (!isRegistered) return network;
  registerOnceAllowed();
  return 'done';
}
