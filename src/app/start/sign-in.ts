import { api } from '@/core/backend';
import { unchanged } from '@/core/lifetime/late-reply';
import type { Company } from '@/core/model/company';
import type { Customer, CustomerRegistration } from '@/core/model/customer';
import { type Id, sameId } from '@/core/model/id';
import { signedInId } from '@/core/session/customer';
import { clearCustomer } from '@/core/session/log-out';
import {
  setLockedPromotions,
  setPromotions,
  setTempUserDetails,
  setUser,
  setVerifiedNumber,
  updateCustomerOrderOptions,
} from '@/core/state/actions';
import { uncheckedContact } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { registerForMessages } from './onboarding';

/** Who is signed in to the authentication service. */
export const authUserId = () => auth.currentUser()?.id;

const signOut = () => auth.signOut().catch((cause) => console.warn('Signing out failed', cause));

async function reloadPromotions(company: Id, customer_id: Id | null) {
  const samePerson = unchanged(authUserId);
  const { unlockedPromotions } = store.getState();
  const reply = await api.fetchPromotions({ company, customer_id, unlockedPromotions });
  if (reply === 'REQUEST_FAILED' || !samePerson()) return;
  if (reply.promotions) store.dispatch(setPromotions(reply.promotions));
  if (reply.locked_promotions) store.dispatch(setLockedPromotions(reply.locked_promotions));
}

/** Whether the app may ask to send messages: after onboarding and the tour of the rewards. */
function hasSeenTour() {
  const { appInstalled, walkthrough } = store.getState();
  return appInstalled && walkthrough.includes('rewards_hub');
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
    photo: user.photoUrl ? `${user.photoUrl}?height=600` : null,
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

type Found = { id: Id; isNew: boolean } | 'REQUEST_FAILED' | 'NOBODY';

/** The customer's id, after creating the record where there is none and it is the app's to create. */
async function findOrCreate(company: Id, user: AuthUser, sameUser: () => boolean): Promise<Found> {
  const isKnown = store.getState().user !== false;
  const site_id = store.getState().selectedStore;
  const found = await api.searchCustomer({ company, site_id });
  if (found === 'REQUEST_FAILED') return found;
  if (found !== 'INVALID_CUSTOMER') return found.id ? { id: found.id, isNew: false } : 'REQUEST_FAILED';
  if (isKnown) return 'REQUEST_FAILED';
  // The sheet in which somebody signs up with a password creates the customer itself.
  if (!sameUser() || user.providers[0]?.id === 'password') return 'NOBODY';
  const registration = registrationOf(user);
  if (registration.verified_number) store.dispatch(setVerifiedNumber(null));
  const id = await api.createCustomer({ company, user: registration, site_id });
  return id && id !== 'REQUEST_FAILED' ? { id, isNew: true } : 'REQUEST_FAILED';
}

/** Makes somebody who is signed in to the authentication service the app's customer. */
async function signIn(company: Id, user: AuthUser) {
  const sameUser = unchanged(authUserId);
  const found = await findOrCreate(company, user, sameUser);
  if (!sameUser() || found === 'NOBODY') return;
  if (found === 'REQUEST_FAILED') return signOut();
  const { selectedStore } = store.getState();
  const customer = await api.fetchCustomer({ company, customer_id: found.id, site_id: selectedStore });
  if (!sameUser()) return;
  if (customer === 'REQUEST_FAILED' || !customer.id) return signOut();

  void reloadPromotions(company, customer.id);
  const isAnother = !sameId(signedInId(), customer.id);
  if (found.isNew && !user.displayName) store.dispatch(setTempUserDetails(null));
  store.dispatch(setUser(customer));
  if (hasSeenTour()) registerForMessages();
  if (found.isNew) analytics.log('sign_up', { method: customer.provider || 'unknown' });
  else if (isAnother) fillContactDetails(customer);
}

function signedOut(company: Id) {
  void reloadPromotions(company, null);
  if (store.getState().user) clearCustomer();
  else if (hasSeenTour()) registerForMessages();
}

const hasOnlyPhone = ({ providers }: AuthUser) => providers.length === 1 && providers[0].id === 'phone';

/** The device remembers somebody else's record. */
const isAnothers = ({ id }: AuthUser) => {
  const { user } = store.getState();
  return user !== false && Boolean(user.firebase_id) && user.firebase_id !== id;
};

/**
 * Keeps the app's customer in step with who is signed in to the authentication service; answers how to stop. Who is
 * signed in when it begins is left as the device remembers it, unless `samePerson` denies that they were before.
 */
export function followSignIn({ id }: Company, samePerson: () => boolean): () => void {
  let begun = false;
  return auth.onUserChanged((user) => {
    const isFirst = !begun;
    begun = true;
    if (!user) return signedOut(id);
    if (isAnothers(user)) clearCustomer();
    else if (isFirst && samePerson()) return;
    if (hasOnlyPhone(user)) void signOut();
    else void signIn(id, user);
  });
}
