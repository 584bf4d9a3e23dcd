import { api } from '@/core/backend';
import type { Message } from '@/core/model/checkout-message';
import { cardsOf } from '@/core/model/customer';
import { findById, type Id } from '@/core/model/id';
import type { CardUpdate, SavedCard } from '@/core/model/payment';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { cardEntry } from '@/platform/card-entry';
import { encryptCard } from './eway';
import { cardNotAdded, cardNotRemoved, cardNotSaved, cardNotUpdated, notRefreshed } from './messages';
import { providerKeys, withPaymentTimeout } from './payment';
import { fetchStripeToken } from './stripe';
import type { TypedCard } from './typed-card';

type Owner = { company: Id; customer_id: Id };

/** Requests for the cards of whoever is signed in now. Once somebody else is, they aren't sent. */
function ownersCards() {
  const { company, user } = store.getState();
  const ask = async <Reply>(request: (owner: Owner) => Promise<Reply | 'REQUEST_FAILED'>) => {
    if (!company || !user || signedInId() !== user.id) return undefined;
    const reply = await withPaymentTimeout(request({ company: company.id, customer_id: user.id }));
    return reply === 'REQUEST_FAILED' ? undefined : reply;
  };
  return { ask, first_name: user ? user.first_name : '', last_name: user ? user.last_name : '' };
}

const withId = (card: SavedCard | undefined) => (card?.id ? card : undefined);

/** Saves the card behind a token of Stripe or a nonce of Square. */
export async function saveToken(fetchToken: () => Promise<string | undefined>, cardName?: string) {
  const { ask } = ownersCards();
  const card_token = await fetchToken();
  return card_token ? withId(await ask((owner) => api.createCard({ ...owner, card_token, cardName }))) : undefined;
}

/** The backend's reply may lack the card. Then the customer's refreshed list tells whether it was saved. */
export async function saveEwayCard(card: TypedCard) {
  const { ask, ...names } = ownersCards();
  const before = cardsOf(store.getState().user);
  const card_data = await encryptCard(card);
  const reply = card_data && (await ask((owner) => api.createEwayCard({ ...owner, ...names, card_data })));
  if (!reply || reply.id) return reply;
  return cardsOf((await refreshCustomer()) ?? false).find(({ id }) => !findById(before, id));
}

/** Fetches the customer's cards anew; answers whether that worked. */
export const refreshCards = async () => (await refreshCustomer()) !== undefined;

/** `changed` with a message: the backend has made the change, but the app couldn't refresh what it shows. */
export type CardChange = { changed: boolean; message?: Message };

const thenRefresh = async (reply: unknown, failure: Message): Promise<CardChange> => {
  if (reply === undefined) return { changed: false, message: failure };
  return (await refreshCards()) ? { changed: true } : { changed: true, message: notRefreshed };
};

const sendUpdate = (newCard: CardUpdate) => ownersCards().ask((owner) => api.updateCard({ ...owner, newCard }));

export const updateCard = async (update: CardUpdate) => thenRefresh(await sendUpdate(update), cardNotUpdated);

export const deleteCard = async ({ id }: SavedCard) =>
  thenRefresh(await ownersCards().ask((owner) => api.deleteCard({ ...owner, card_token: id })), cardNotRemoved);

/** Saves a typed card with the company's provider. Only Stripe's cards get the nickname, or become the default. */
export async function addCard(card: TypedCard, { nickname = '', asDefault = false } = {}): Promise<CardChange> {
  const provider = providerKeys()?.type;
  if (provider === 'eway') return thenRefresh(await saveEwayCard(card), cardNotAdded);
  const saved = provider === 'stripe' ? await saveToken(() => fetchStripeToken(card), nickname) : undefined;
  const missed = saved && asDefault && (await sendUpdate({ default: true, source: saved.id })) === undefined;
  const change = await thenRefresh(saved, cardNotAdded);
  return missed ? { changed: true, message: notRefreshed } : change;
}

/** Saves a card that the customer types into Square's own entry. */
export async function addSquareCard(): Promise<CardChange> {
  const nonce = await cardEntry.open('Save Card');
  return nonce === null ? { changed: false } : thenRefresh(await saveToken(async () => nonce), cardNotSaved);
}
