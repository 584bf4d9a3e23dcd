import type { SavedAddress } from '@/core/model/address';
import type { Id } from '@/core/model/id';
import type { CardUpdate, EncryptedCardData, SavedCard } from '@/core/model/payment';
import { type Method, path, send } from './client';

type OfCustomer = { company: Id; customer_id: Id };

/** Every operation on a customer's cards or addresses uses one path; the body names the record. */
const on =
  (kind: 'cards' | 'addresses') =>
  <Reply = unknown>(name: string, method: Method, { company, customer_id }: OfCustomer, body?: unknown) =>
    send({
      name,
      method,
      path: `${path`company/${company}/customer/${customer_id}/`}${kind}.json`,
      body,
      read: (reply): Reply => reply,
    });

const onCards = on('cards');
const onAddresses = on('addresses');

export const fetchCards = (customer: OfCustomer) => onCards('fetchCards', 'GET', customer);

export const createCard = ({ card_token, cardName, ...customer }: OfCustomer & { card_token: Id; cardName?: string }) =>
  onCards<SavedCard>('createCard', 'POST', customer, { source: card_token, name: cardName || null });

type EwayCard = OfCustomer & { first_name?: string; last_name?: string; card_data: EncryptedCardData };

export const createEwayCard = ({ first_name, last_name, card_data, ...customer }: EwayCard) =>
  onCards<SavedCard>('createEwayCard', 'POST', customer, {
    first_name,
    last_name,
    card_number: card_data.number,
    exp_month: card_data.exp_month,
    exp_year: card_data.exp_year,
    card_cvn: card_data.cvn,
  });

export const updateCard = ({ newCard, ...customer }: OfCustomer & { newCard: CardUpdate }) =>
  onCards('updateCard', 'PUT', customer, newCard);

export const deleteCard = ({ card_token, ...customer }: OfCustomer & { card_token: Id }) =>
  onCards('deleteCard', 'DELETE', customer, { source: card_token });

export const saveAddress = ({ address, ...customer }: OfCustomer & { address: Omit<SavedAddress, 'id'> }) =>
  onAddresses<SavedAddress>('saveAddress', 'POST', customer, address);

type ChangedAddress = Pick<SavedAddress, 'id'> & Partial<SavedAddress>;

export const updateAddress = ({ address, ...customer }: OfCustomer & { address: ChangedAddress }) =>
  onAddresses('updateAddress', 'PUT', customer, address);

export const deleteAddress = ({ address, ...customer }: OfCustomer & { address: Pick<SavedAddress, 'id'> }) =>
  onAddresses('deleteAddress', 'DELETE', customer, { id: address.id });
