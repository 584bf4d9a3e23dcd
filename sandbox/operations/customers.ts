/*
 * Finds, registers, changes and deletes customers, and keeps their favourites and push tokens.
 * Routes with a customer in the path go through ownAccount, which refuses before anything is read
 * or changed. Lookup and registration have no such id yet, so they search with accountWhere and
 * compare firebase_id with the one from the request's token. Changes are written into the account
 * objects in the records, where later requests find them.
 */
import type { CustomerRegistration, CustomerUpdate } from '@/core/model/customer';
import { type Id, sameId } from '@/core/model/id';
import { nextId } from '../records';
import { newAccount } from '../records/accounts';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { accountWhere, given, ownAccount, routes } from './routes';

/** An empty text in an update says nothing about these. */
const keptWhenEmpty = ['photo', 'email'] as const;

export const customers = (sandbox: Sandbox) =>
  routes()
    .get('/company/:company/customer', (c) => {
      const { firebase_id, phone, verified_number } = c.req.query();
      const signedIn = c.var.firebaseId;
      // Only one member decides: firebase_id goes before verified_number, and that before phone. A
      // firebase_id other than the signed-in one matches no customer, so it gets the same answer
      // as an unknown one.
      const account = accountWhere(sandbox, (customer) => {
        if (firebase_id !== undefined) return firebase_id === signedIn && customer.firebase_id === firebase_id;
        if (verified_number !== undefined) return customer.verified_number === given(verified_number);
        return customer.phone === given(phone);
      });
      if (!account) throw new Refusal('INVALID_CUSTOMER', 'There is no such customer.');
      const { customer } = account;
      // The whole record goes out only here, where firebase_id has been compared with the token.
      if (firebase_id !== undefined) return c.json(customer);
      // Whoever knows a number learns who has it, but not their cards and addresses.
      const { id, first_name, last_name, email, provider } = customer;
      // Both numbers are repeated from the query and not read from the record, so the reply gives
      // away no number that the asker didn't send.
      return c.json({ id, first_name, last_name, email, provider, phone, verified_number });
    })
    .post('/company/:company/customer', async (c) => {
      const registration = await c.req.json<CustomerRegistration>();
      const { firebase_id, phone, verified_number } = registration;
      // The body must name the same person as the token. A token without a person can't register
      // anybody.
      if (!firebase_id || firebase_id !== c.var.firebaseId) {
        throw new Refusal('INVALID_CUSTOMER', 'Sign in before you register.');
      }
      // Has to come before the search for an earlier record, or somebody with an account could
      // take over a second one.
      if (accountWhere(sandbox, (customer) => customer.firebase_id === firebase_id)) {
        throw new Refusal('INVALID_CUSTOMER_ACTION', 'You are registered already.');
      }
      // Whoever proves the number of a record from the earlier app takes it over, with its coins.
      const earlier = accountWhere(sandbox, (each) => !each.firebase_id && each.verified_number === verified_number);
      // The registration is written over the existing customer, and members that it doesn't name
      // stay. The record has a firebase_id from now on, so the search above no longer finds it.
      if (earlier) return c.json({ customer_id: Object.assign(earlier.customer, registration).id });
      const { records, url } = sandbox;
      const id = nextId(records);
      // The phone falls back to the verified number, so a customer who sent only that one can
      // still be found by phone.
      const customer = { ...registration, phone: phone ?? verified_number ?? '' };
      records.accounts.push(newAccount(customer, id, url, { unlocked: ['welcome'] }));
      return c.json({ customer_id: id });
    })
    .get('/company/:company/customer/:customer', (c) =>
      c.json(ownAccount(sandbox, c, c.req.param('customer')).customer),
    )
    .put('/company/:company/customer/:customer', async (c) => {
      const { customer } = ownAccount(sandbox, c, c.req.param('customer'));
      // firebase_id is taken out of the update, so an account can't be moved to another sign-in
      // this way.
      const { firebase_id, ...update } = await c.req.json<CustomerUpdate>();
      const { phone, verified_number } = update;
      // Empty or missing numbers aren't compared, so many customers can be without one. The
      // customer's own record is left out, so sending an unchanged number again is no conflict.
      const holder = accountWhere(
        sandbox,
        (other) =>
          other !== customer &&
          ((Boolean(phone) && other.phone === phone) ||
            (Boolean(verified_number) && other.verified_number === verified_number)),
      );
      if (holder) throw new Refusal('INVALID_CUSTOMER_ACTION', 'Another customer has this number already.');
      // Must happen before the update is written, or an empty text would wipe the stored photo or
      // email. Other members can be emptied.
      for (const member of keptWhenEmpty) if (update[member] === '') delete update[member];
      Object.assign(customer, update);
      return c.json(customer);
    })
    .delete('/company/:company/customer/:customer', (c) => {
      const account = ownAccount(sandbox, c, c.req.param('customer'));
      const { records } = sandbox;
      records.accounts = records.accounts.filter((each) => each !== account);
      return c.json({ deleted: true });
    })
    .on(['POST', 'DELETE'], '/company/:company/customer/:customer/favourite', async (c) => {
      const account = ownAccount(sandbox, c, c.req.param('customer'));
      const { product_id } = await c.req.json<{ product_id: Id }>();
      // Taking the product out first serves both methods. Adding 5 to [5, 8] gives [8, 5] without
      // a duplicate, and a DELETE is finished after this step.
      account.favourites = account.favourites.filter((id) => !sameId(id, product_id));
      if (c.req.method === 'POST') account.favourites.push(product_id);
      return c.json({ favourites: account.favourites });
    })
    .post('/company/:company/token', async (c) => {
      sandbox.records.pushTokens.push(await c.req.json());
      return c.json({ registered: true });
    });
