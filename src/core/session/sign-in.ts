import { api } from '@/core/backend';
import { patience, within, withRequestTimeout } from '@/core/lifetime/within';
import { contactOf } from '@/core/model/contact';
import type { Customer, CustomerRegistration } from '@/core/model/customer';
import { type Id, sameId } from '@/core/model/id';
import {
  removeActiveOrder,
  setCatalogLastUpdated,
  setTempUserDetails,
  setVerifiedNumber,
  updateCustomerOrderOptions,
} from '@/core/state/actions';
import { uncheckedContact } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import { auth } from '@/platform/auth';
import type { AuthCode } from '@/platform/auth/codes';
import type { AuthUser } from '@/platform/auth/contract';
import { clearCustomer } from './clear-customer';
import { authUserId, photoOf, signedInId, storeCustomer } from './customer';
import { registerOnceAllowed } from './messages';
import { refreshPromotions } from './promotions';

/** "no-customer": an account with a password that the backend doesn't know yet. "failed": they are signed out again. */
export type Entry = 'customer' | 'no-customer' | 'failed';

/** The sign-in that holds, and what comes of it. */
let present: { id: string; entry?: Promise<Entry>; wasAwaited?: true } | null = null;

/** Tells whether the sign-in of this moment still holds: the same person may have left and come again. */
function sameSignIn() {
  const own = present;
  return () => own !== null && own === present && own.id === authUserId();
}

/** Answers whether the service did it. Replies for the sign-in that it ends count no more. */
export async function signOut(): Promise<boolean> {
  present = null;
  try {
    await auth.signOut();
    return true;
  } catch (cause) {
    console.warn('Signing out failed', cause);
    return false;
  }
}

function atSite() {
  const { company, selectedStore } = store.getState();
  return { company: company?.id ?? '', site_id: selectedStore };
}

/** The record of a customer who comes with an account of Google, Facebook or Apple. */
export function registrationOf(user: AuthUser): CustomerRegistration {
  const { tempUserDetails, verified_number } = store.getState();
  const [first_name, last_name] = user.displayName
    ? user.displayName.split(' ')
    : [tempUserDetails?.givenName ?? '', tempUserDetails?.familyName ?? ''];
  const [provider] = user.providers;
  return {
    first_name,
    last_name,
    email: user.email ?? provider?.email ?? null,
    phone: user.phoneNumber,
    photo: photoOf(user),
    firebase_id: user.id,
    provider: provider?.id ?? null,
    ...(verified_number && { phone: verified_number, verified_number }),
  };
}

/** The order in preparation now is this customer's. */
function fillContactDetails({ first_name, last_name, phone, email }: Customer) {
  const { orderType, selectedDeliveryDetails, paymentType } = store.getState().customerOrderOptions;
  store.dispatch(
    updateCustomerOrderOptions({
      orderType,
      firstName: first_name,
      lastName: last_name,
      mobile: phone,
      email: email ?? undefined,
      ...uncheckedContact,
      orderTime: 'asap',
      selectedDeliveryDetails,
      paymentType: paymentType || 'credit_card',
    }),
  );
}

/** The food would go to the home of the customer before. */
function dropAnothersAddress({ addresses }: Customer) {
  const options = store.getState().customerOrderOptions;
  const saved = options.selectedDeliveryDetails?.id;
  if (!saved || addresses?.some(({ id }) => sameId(id, saved))) return;
  store.dispatch(updateCustomerOrderOptions({ ...options, selectedDeliveryDetails: null }));
}

/** Checkout would offer an earlier guest's number for what a new record lacks, and save it there. */
function dropAnothersContact(customer: Customer) {
  const options = store.getState().customerOrderOptions;
  if (!options.email?.includes('@') || options.email.toLowerCase() === customer.email?.toLowerCase()) return;
  store.dispatch(updateCustomerOrderOptions({ ...options, ...contactOf(customer) }));
}

/** Whoever signed out before them may still wait for a delivery, with their name and address. */
function dropAnothersOrders({ id }: Customer) {
  for (const { leftBy, portal_id } of store.getState().activeOrders)
    if (leftBy !== undefined && !sameId(leftBy, id)) store.dispatch(removeActiveOrder(portal_id));
}

/** Fetches a customer's record and makes it the app's, while the sign-in holds. */
async function admit(customer_id: Id, holds: () => boolean) {
  const customer = await withRequestTimeout(api.fetchCustomer({ ...atSite(), customer_id }));
  if (customer === 'REQUEST_FAILED' || !customer.id || !holds()) return null;
  if (!sameId(signedInId(), customer.id)) {
    dropAnothersAddress(customer);
    dropAnothersContact(customer);
    dropAnothersOrders(customer);
    // The stored menu lacks their favourites.
    store.dispatch(setCatalogLastUpdated(null));
  }
  storeCustomer(customer);
  void refreshPromotions();
  return customer;
}

/** Creates the customer of whoever has just signed in, and stores them; answers whether that worked. */
export async function register(registration: CustomerRegistration): Promise<boolean> {
  const holds = sameSignIn();
  if (!holds()) return false;
  const id = await withRequestTimeout(api.createCustomer({ ...atSite(), user: registration }));
  const customer = id && id !== 'REQUEST_FAILED' && holds() && (await admit(id, holds));
  if (customer) analytics.log('sign_up', { method: customer.provider || 'unknown' });
  return Boolean(customer);
}

async function findOrCreate(user: AuthUser, holds: () => boolean): Promise<Entry> {
  const before = signedInId();
  const found = await withRequestTimeout(api.searchCustomer(atSite()));
  if (found === 'REQUEST_FAILED' || !holds()) return 'failed';

  if (found !== 'INVALID_CUSTOMER') {
    const customer = found.id && (await admit(found.id, holds));
    if (customer && !sameId(before, customer.id)) fillContactDetails(customer);
    return customer ? 'customer' : 'failed';
  }

  if (before !== null) return 'failed';
  // The sheet in which somebody signs up with a password knows their details.
  if (user.providers[0]?.id === 'password') return 'no-customer';
  const registration = registrationOf(user);
  if (registration.verified_number) store.dispatch(setVerifiedNumber(null));
  if (!(await register(registration))) return 'failed';
  if (!user.displayName) store.dispatch(setTempUserDetails(null));
  return 'customer';
}

/**
 * Makes somebody who is signed in to the authentication service the app's customer, once for each sign-in: the listener
 * and the sheet both ask, in any order, and get the same answer.
 */
function enter(user: AuthUser): Promise<Entry> {
  if (present?.id !== user.id) present = { id: user.id };
  const holds = sameSignIn();
  present.entry ??= findOrCreate(user, holds).then(async (entry) => {
    if (entry === 'failed' && holds()) await signOut();
    if (entry === 'customer') registerOnceAllowed();
    return entry;
  });
  return present.entry;
}

/** The person was told that it failed, and may have left the device to somebody else. */
function undoLateSignIn(late: AuthUser | AuthCode) {
  if (typeof late !== 'string' && late.id === authUserId() && !(present?.id === late.id && present.wasAwaited))
    void signOut();
}

/** Signs in by a step of the authentication service. Only somebody with an e-mail address comes out as the customer. */
export async function signIn(step: () => Promise<AuthUser | AuthCode>): Promise<Entry | AuthCode> {
  // Whoever is left over from an earlier try wouldn't be reported a second time.
  await signOut();
  const answer = step();
  const user = await within(patience, answer, null);
  if (!user) void answer.then(undoLateSignIn);
  if (!user || typeof user === 'string') return user ?? 'auth/network-error';
  const entering = enter(user);
  if (present) present.wasAwaited = true;
  const entry = await within(patience, entering, 'failed' as const);
  const customer = store.getState().user;
  if (entry === 'no-customer' || (entry === 'customer' && customer && customer.email)) return entry;
  if (authUserId() === user.id) await signOut();
  return 'failed';
}

let codeChecks = 0;

/**
 * Checks a texted code for somebody who isn't signed in. The service signs in whoever has the number, a full account
 * too; but a code alone opens none, so nobody becomes the customer and they are signed out again.
 */
export async function checkCodeAlone(id: string, digits: string): Promise<'proven' | AuthCode> {
  codeChecks += 1;
  const user = await auth.signInWithCode(id, digits);
  if (typeof user !== 'string') await signOut();
  codeChecks -= 1;
  return typeof user === 'string' ? user : 'proven';
}

/** What follows once nobody is signed in to the authentication service. */
export function signedOut() {
  present = null;
  if (store.getState().user) clearCustomer();
  registerOnceAllowed();
  void refreshPromotions();
}

const hasOnlyPhone = ({ providers }: AuthUser) => providers.length === 1 && providers[0].id === 'phone';

/** The device remembers somebody else's record. */
const isAnothers = ({ id }: AuthUser) => {
  const { user } = store.getState();
  return user !== false && Boolean(user.firebase_id) && user.firebase_id !== id;
};

let stopFollowing = () => {};

/**
 * Keeps the app's customer in step with who is signed in to the authentication service, until it is called anew: it
 * outlives every screen. Who is signed in when it begins is left as the device remembers it, unless `samePerson` denies
 * that they were before.
 */
export function followSignIn(samePerson: () => boolean) {
  let begun = false;
  stopFollowing();
  stopFollowing = auth.onUserChanged((user) => {
    const isFirst = !begun;
    begun = true;
    if (!user) return signedOut();
    if (isAnothers(user)) clearCustomer();
    else if (isFirst && samePerson()) return;
    if (codeChecks > 0) return;
    if (hasOnlyPhone(user)) void signOut();
    else void enter(user);
  });
}
