import validator from 'card-validator';
import type { Context } from 'hono';
import { hangUp, pause } from '../control/misbehaviour';
import type { Env } from '../operations/routes';
import type { CardFace } from '../records/payments';

/** By the last four digits of 4000 0000 0000 …; every other card is accepted. */
const fates = { '0002': 'declined', '0069': 'expired', '0077': 'late', '0119': 'silent' } as const;

const fateOf = ({ last4 }: CardFace) => fates[last4 as keyof typeof fates];

export const isExpired = (card: CardFace) => fateOf(card) === 'expired';

export const isDeclined = (card: CardFace) => fateOf(card) === 'declined' || isExpired(card);

/** Undefined for what is no card number. */
export function faceOf(number: string): CardFace | undefined {
  const { isValid, card } = validator.number(number);
  return isValid && card ? { brand: card.niceType, last4: number.replace(/\D/g, '').slice(-4) } : undefined;
}

/** The provider's reply, as late as the card wants it, or not at all. */
export async function replyFor(card: CardFace, c: Context<Env>, reply: object) {
  if (fateOf(card) === 'late') await pause(8);
  if (fateOf(card) !== 'silent') return c.json(reply);
  return hangUp(c.env);
}
