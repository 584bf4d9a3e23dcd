import { api } from '@/core/backend';
import { unchanged } from '@/core/lifetime/late-reply';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { DeliveryDetails, SavedAddress } from '@/core/model/address';
import type { Customer } from '@/core/model/customer';
import { type Id, sameId } from '@/core/model/id';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { updateCustomerOrderOptions } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { type AddressNotes, editedAddress } from './addresses';

type Owner = { company: Id; customer_id: Id };

/** Addresses belong to the backend: each change is sent, then the customer is fetched again. */
async function change<Reply>(send: (owner: Owner) => Promise<Reply | 'REQUEST_FAILED'>) {
  const { company } = store.getState();
  const customer_id = signedInId();
  if (!company || customer_id === null) return 'REQUEST_FAILED';
  const samePerson = unchanged(signedInId);
  const reply = await withRequestTimeout(send({ company: company.id, customer_id }));
  if (reply !== 'REQUEST_FAILED' && samePerson()) await refreshCustomer();
  return samePerson() ? reply : 'REQUEST_FAILED';
}

/** A request to save an address got no answer: the account may have one that the app hasn't seen. */
let mayBeStored = false;

/** The account's own record of an address that was to be saved. */
const storedAs = ({ place_id, subpremise }: DeliveryDetails, { addresses }: Customer) =>
  addresses?.find((saved) => saved.place_id === place_id && (saved.subpremise || '') === (subpremise || ''));

/**
 * Stores an address in the customer's account, and answers it with its id; null where that failed. Another try doesn't
 * store it twice.
 */
export async function saveAddress(details: DeliveryDetails, notes: string): Promise<DeliveryDetails | null> {
  const { name = '', address = '', shortAddress, subpremise = '', coords, place_id = '' } = details;
  if (!coords) return null;
  if (mayBeStored) {
    const customer = await refreshCustomer();
    if (!customer) return null;
    const stored = storedAs(details, customer);
    if (stored) {
      const texts = { unit: subpremise, notes: notes || stored.notes || '', name: name || stored.name || '' };
      mayBeStored = !(await updateAddress(stored, texts));
      return mayBeStored ? null : { ...details, id: stored.id };
    }
  }
  const body = { name, notes: notes.trim(), address, short_address: shortAddress, subpremise, place_id };
  const saved = await change((owner) =>
    api.saveAddress({ ...owner, address: { ...body, latitude: coords.lat, longitude: coords.lng } }),
  );
  mayBeStored = saved === 'REQUEST_FAILED';
  return saved === 'REQUEST_FAILED' ? null : { ...details, id: saved.id };
}

/** Answers whether it was changed. An order that goes there follows, or the rider rings at the old flat. */
export async function updateAddress(saved: SavedAddress, notes: AddressNotes) {
  const edited = editedAddress(saved, notes);
  if ((await change((owner) => api.updateAddress({ ...owner, address: edited }))) === 'REQUEST_FAILED') return false;

  const options = store.getState().customerOrderOptions;
  const used = options.selectedDeliveryDetails;
  if (used && sameId(used.id, saved.id)) {
    const { address, short_address: shortAddress, subpremise, name } = edited;
    const selectedDeliveryDetails = { ...used, address, shortAddress, subpremise, name };
    store.dispatch(updateCustomerOrderOptions({ ...options, selectedDeliveryDetails }));
  }
  return true;
}

/** Answers whether it was removed. An order that was to go there needs another one. */
export async function deleteAddress(address: SavedAddress) {
  if ((await change((owner) => api.deleteAddress({ ...owner, address }))) === 'REQUEST_FAILED') return false;
  const options = store.getState().customerOrderOptions;
  if (sameId(options.selectedDeliveryDetails?.id, address.id))
    store.dispatch(updateCustomerOrderOptions({ ...options, selectedDeliveryDetails: null }));
  return true;
}
