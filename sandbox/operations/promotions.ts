/*
 * Decides which promotions are offered and what redeeming one brings. A redeem request without an
 * id carries a typed code, which redeemCode checks and grant turns into a reward; one with an id
 * goes to claim, which takes coins. Both finish their checks before they change the account, so a
 * refusal costs nothing. The unlocked and claimed lists that they write are what offeredPromotions
 * reads later.
 */
import { findById, hasId, type Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { Promotion, RedeemResult, Reward } from '@/core/model/promotion';
import { earnCoins } from '../ordering/coins';
import type { Records } from '../records';
import type { Account } from '../records/account';
import type { Code } from '../records/codes';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { askingAccount, routes } from './routes';

/** The app names what a guest's codes have opened, also once the guest has signed in. */
export function offeredPromotions(records: Records, account: Account | undefined, openedByGuest: Id[]) {
  const { promotions, lockedPromotions } = records;
  // What the account has unlocked and what the app names count alike. Each locked promotion then
  // lands in one of the two lists below: behind the open ones if it is opened, among the locked
  // ones if not.
  const opened = [...(account?.unlocked ?? []), ...openedByGuest];
  // Marks a copy, because the promotions in the records are shared by all customers.
  const claimed = (promotion: Promotion) => ({ ...promotion, claimed: hasId(account?.claimed, promotion.id) });
  return {
    promotions: [...promotions, ...lockedPromotions.filter(({ id }) => hasId(opened, id))].map(claimed),
    locked_promotions: lockedPromotions.filter(({ id }) => !hasId(opened, id)).map(claimed),
  };
}

const addCredit = ({ customer }: Account, amount: number) => {
  // Credit is kept as a text with two decimals: '5.00' and 2.5 give '7.50'.
  customer.credit = (readAmount(customer.credit) + amount).toFixed(2);
};

const signIn = new Refusal('AUTHENTICATION_REQUIRED', 'Sign in to claim this.');

function redeemCode(records: Records, typed: string, account: Account | undefined): Reward {
  // Spaces around the code and small letters don't matter: ' abc ' finds the code ABC. So a code
  // in the records must be in capitals to be found.
  const code = records.codes.find((each) => each.code === typed.trim().toUpperCase());
  if (!code) throw new Refusal('INVALID_CODE', "We don't know this code. Is it spelt right?");
  if (code.expired) throw new Refusal('CODE_EXPIRED', 'This code was good until the end of summer.');
  if (hasId(account?.claimed, code.code)) throw new Refusal('CODE_CLAIMED', 'You have used this code before.');
  const reward = grant(records, code, account);
  // Noted only after grant has succeeded, so a guest who is told to sign in can still use the code
  // afterwards.
  account?.claimed.push(code.code);
  return { ...reward, type: code.word ?? reward.type };
}

function grant({ lockedPromotions, statuses }: Records, code: Code, account: Account | undefined): Reward {
  // Comes before the sign-in check because a guest may open a promotion too. No account remembers
  // it then; the app names its id when it asks for the promotions.
  if ('promotion' in code) {
    account?.unlocked.push(code.promotion);
    const promotion = findById(lockedPromotions, code.promotion);
    const sites = promotion?.sites.map(({ id }) => id);
    return { id: code.promotion, type: 'promotion', name: promotion?.name ?? code.code, sites };
  }
  // The other kinds of code are for an account: coins and credit are written to it, and redeemCode
  // notes the code there.
  if (!account) throw signIn;
  if ('coins' in code) {
    earnCoins(account, code.coins, statuses);
    return { id: code.code, type: 'points', name: `${code.coins} coins` };
  }
  if ('credit' in code) {
    addCredit(account, code.credit);
    return { id: code.code, type: 'credit', name: `$${code.credit} credit` };
  }
  return { id: code.code, type: 'list_access', name: code.list };
}

/** Takes a reward's coins, and gives credit, a place on a list, or the right to a deal. */
function claim(records: Records, id: Id, account: Account | undefined): Reward {
  // A promotion opened by a code stays among the locked ones in the records, so both lists are
  // searched.
  const promotion = findById([...records.promotions, ...records.lockedPromotions], id);
  if (!promotion) throw new Refusal('INVALID_CODE', 'This reward is no longer there.');
  const { name, type, single_use, sites } = promotion;
  // The first site's prices stand for all sites. A promotion without sites costs no coins.
  const { price, loyalty_price = 0 } = sites[0] ?? {};
  const isOwn = type === 'credit' || type === 'list_access';
  const reward = { id, name, type: isOwn ? type : 'promotion' };
  // A deal that costs no coins changes nothing on the account, so a guest can have it as well.
  if (!isOwn && loyalty_price === 0) return reward;

  if (!account) throw signIn;
  if (single_use && hasId(account.claimed, id)) throw new Refusal('CODE_CLAIMED', 'You have had this reward before.');
  const coins = readAmount(account.customer.loyalty_points);
  // With 300 coins and a price of 500 the message asks for 200 more. Exactly 500 coins are enough
  // and leave 0.
  if (coins < loyalty_price) throw new Refusal('INSUFFICIENT_BALANCE', `You need ${loyalty_price - coins} more coins.`);
  account.customer.loyalty_points = coins - loyalty_price;
  if (type === 'credit') addCredit(account, readAmount(price));
  // A deal counts as claimed with the order that uses it.
  if (isOwn && single_use) account.claimed.push(id);
  return reward;
}

export const promotions = (sandbox: Sandbox) =>
  routes().post('/company/:company/redeem', async (c) => {
    const { customer_id, code, id } = await c.req.json<{
      customer_id: Id | null;
      code: string | null;
      id: Id | null;
    }>();
    const account = askingAccount(sandbox, c, customer_id);
    const { records } = sandbox;
    const reward = id === null ? redeemCode(records, code ?? '', account) : claim(records, id, account);
    return c.json({ rewards: [reward] } satisfies RedeemResult);
  });
