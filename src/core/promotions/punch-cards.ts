import { withFreeOptions } from '@/core/cart/stamps';
import { type CartLine, type CartProductEntry, type ItemLine, productOf, rewardOf } from '@/core/model/cart';
import type { SignedInCustomer } from '@/core/model/customer';
import { findById, hasId, sameId } from '@/core/model/id';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import type { Site } from '@/core/model/site';
import { canBeCovered, isCovered } from './deal-match';

export const punchCardsOf = ({ loyalty }: Pick<Site, 'loyalty'>) =>
  (loyalty ?? []).filter(({ type }) => type === 'punchcard');

const countsOn = ({ categories, exclude_products }: LoyaltyScheme, { id, category_id }: CartProductEntry) =>
  hasId(categories, category_id) && !hasId(exclude_products, id);

const collectedOn = ({ id }: LoyaltyScheme, user: SignedInCustomer) =>
  readAmount(user ? findById(user.punchcard, id)?.count : 0);

/** The number of stamps to show on a punch card, those that the cart would earn included. */
export function stampsOn(scheme: LoyaltyScheme, cart: readonly CartLine[], user: SignedInCustomer) {
  const inCart = cart.flatMap((line) => productOf(line) ?? []).filter((product) => countsOn(scheme, product));
  return Math.min(collectedOn(scheme, user) + inCart.length, readAmount(scheme.items));
}

function earnsStamp(line: CartLine, scheme: LoyaltyScheme) {
  const product = productOf(line);
  return product !== undefined && !isCovered(product) && countsOn(scheme, product);
}

function madeFree([main, ...options]: CartLine, { id, charge_for_modifiers }: LoyaltyScheme, uniqueDealID: string) {
  const stamps = { hasMatch: true, loyalty_id: id, uniqueDealID, charge: false, charge_for_modifiers };
  const line: ItemLine = [{ ...(main as CartProductEntry), ...stamps }, ...options];
  return charge_for_modifiers ? line : withFreeOptions(line);
}

/**
 * Adds the free items that a punch card earns, `most` of them at most. Each uses up one full card, and earns no stamp
 * itself. `picks` are the lines to make free first; after them it is the first line that earns a stamp.
 */
export function withRewards(
  cart: readonly CartLine[],
  scheme: LoyaltyScheme,
  user: SignedInCustomer,
  { picks = [], most = cart.length }: { picks?: CartLine[]; most?: number } = {},
): CartLine[] {
  const lines = [...cart];
  if (!user) return lines;
  const { image: _, ...card } = scheme;
  const full = readAmount(scheme.items);
  const collected = collectedOn(scheme, user);

  for (let given = cart.filter((line) => sameId(rewardOf(line)?.id, scheme.id)).length; given < most; given += 1) {
    const stamping = lines.filter((line) => earnsStamp(line, scheme));
    const choices = stamping.filter(canBeCovered);
    const free = picks.find((line) => choices.includes(line)) ?? choices.at(0);
    if (!free || collected + stamping.length - given * full <= full) break;
    const uniqueDealID = `reward-${scheme.id}-${given}`;
    lines[lines.indexOf(free)] = madeFree(free, scheme, uniqueDealID);
    lines.push([{ ...card, isLoyalty: true, quantity: 1, price: 0, uniqueDealID }]);
  }
  return lines;
}
