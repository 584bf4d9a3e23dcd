import type { HttpBindings } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import type { Customer } from '@/core/model/customer';
import { type Id, sameId } from '@/core/model/id';
import type { Account } from '../records/account';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';

export type Env = {
  Bindings: HttpBindings;
  Variables: {
    /** Who is signed in to the authentication service, according to the request's token. */
    firebaseId: string | undefined;
  };
};

export const routes = () => new Hono<Env>();

/** A query's value; the app writes a missing one as the text null. */
export const given = (value: string | undefined) => (value === 'null' || !value ? undefined : value);

/** The account of whoever asks, or undefined for a guest or somebody else's id. */
export const askingAccount = ({ records }: Sandbox, c: Context<Env>, id: Id | null | undefined) => {
  const account = records.accounts.find(({ customer }) => sameId(customer.id, id));
  return account?.customer.firebase_id === c.var.firebaseId ? account : undefined;
};

/** The same where the operation is nothing without one. */
export function ownAccount(sandbox: Sandbox, c: Context<Env>, id: Id | null | undefined): Account {
  const account = askingAccount(sandbox, c, id);
  if (!account) throw new Refusal('INVALID_CUSTOMER', 'There is no such customer, or somebody else is signed in.');
  return account;
}

export const accountWhere = ({ records }: Sandbox, holds: (customer: Customer) => boolean) =>
  records.accounts.find(({ customer }) => holds(customer));
