/*
 * Keeps a customer's saved cards and addresses. Every route starts with ownAccount, and the body,
 * not the path, names the card or address that is meant. The routes work together so that a
 * customer with cards has one default: the first card added gets it, an update can move it to
 * another card, and deleting the default passes it on.
 */
import type { SavedAddress } from '@/core/model/address';
import { findById, type Id, sameId } from '@/core/model/id';
import type { CardUpdate, SavedCard } from '@/core/model/payment';
import { nextId, type Records } from '../records';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { ownAccount, routes } from './routes';

const cardsPath = '/company/:company/customer/:customer/cards';
const addressesPath = '/company/:company/customer/:customer/addresses';

/** A card's token from its provider, or its data as eWAY encrypted them. */
type NewCard =
  { source: Id; name: string | null } | { card_number: string; card_cvn: string; exp_month: string; exp_year: string };

/**
 * Turns what the app sent into a card without deciding whether it is the default, which depends on
 * the customer's other cards.
 */
function saved(records: Records, asked: NewCard): Omit<SavedCard, 'default'> {
  // The provider's token or the encrypted number is the key under which the card is looked up. An
  // unknown key, or one that has no card, is refused before an id is taken.
  const card = records.paymentTokens['source' in asked ? asked.source : asked.card_number]?.card;
  if (!card) throw new Refusal('INVALID_CARD', "The card can't be read.");
  const id = nextId(records);
  // The order of the members matters: the card's own expiry replaces the one given first, while
  // the new id and the asked name replace the card's.
  if ('source' in asked) return { exp_month: 12, exp_year: 2032, ...card, id: `card_${id}`, name: asked.name };
  // eWAY's own cards have a number for an id.
  return { ...card, id, name: null, exp_month: asked.exp_month, exp_year: asked.exp_year };
}

export const wallet = (sandbox: Sandbox) =>
  routes()
    .get(cardsPath, (c) => c.json({ cards: ownAccount(sandbox, c, c.req.param('customer')).customer.cards }))
    .post(cardsPath, async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      const asked = await c.req.json<NewCard>();
      const cards = customer.cards ?? [];
      // Only the first card of an empty wallet starts as the default.
      const card: SavedCard = { ...saved(sandbox.records, asked), default: cards.length === 0 };
      customer.cards = [...cards, card];
      return c.json(card);
    })
    .put(cardsPath, async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      // source only says which card is meant, so it is kept out of what is written to the card.
      const { source, ...update } = await c.req.json<CardUpdate>();
      const card = findById(customer.cards, source);
      if (!card) throw new Refusal('INVALID_CARD', 'There is no such card.');
      // Clears the mark on all cards before the update sets it on the chosen one. If A is the
      // default and B is to be, A loses it here and B gets it below. In the other order B would
      // lose it again.
      if (update.default) for (const each of customer.cards ?? []) each.default = false;
      return c.json(Object.assign(card, update));
    })
    .delete(cardsPath, async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      const { source } = await c.req.json<{ source: Id }>();
      const rest = (customer.cards ?? []).filter(({ id }) => !sameId(id, source));
      // If the default card was deleted, the first one left takes its place. After the last card
      // there is nothing to mark. An unknown source removes no card and still gets the same reply.
      if (rest[0] && !rest.some((card) => card.default)) rest[0].default = true;
      customer.cards = rest;
      return c.json({ deleted: true });
    })
    .post(addressesPath, async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      // The id comes last, so one sent in the body doesn't count.
      const address: SavedAddress = { ...(await c.req.json()), id: nextId(sandbox.records) };
      customer.addresses = [...(customer.addresses ?? []), address];
      return c.json(address);
    })
    .put(addressesPath, async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      const update = await c.req.json<SavedAddress>();
      const address = findById(customer.addresses, update.id);
      if (!address) throw new Refusal('INVALID_ADDRESS', 'There is no such address.');
      // Members that the update leaves out keep their stored values.
      return c.json(Object.assign(address, update));
    })
    .delete(addressesPath, async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      const { id } = await c.req.json<{ id: Id }>();
      // The list may be missing on a customer who never saved an address; it is an empty list
      // afterwards.
      customer.addresses = (customer.addresses ?? []).filter((address) => !sameId(address.id, id));
      return c.json({ deleted: true });
    });
