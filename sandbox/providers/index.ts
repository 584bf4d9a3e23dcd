/*
 * Gathers the payment providers' endpoints in one router and moves the records from one provider
 * to another. A request under a provider's name passes the misbehaviour middleware before it
 * reaches that provider's routes. A switch edits the company, the sites' methods and the saved
 * cards in place.
 */
import type { PaymentProvider } from '@/core/model/company';
import { routes } from '../operations/routes';
import { nextId } from '../records';
import type { Sandbox } from '../sandbox';
import { eway } from './eway';
import { sheets } from './sheets';
import { stripe } from './stripe';

export const cardProviders = ['stripe', 'eway', 'square'] as const;

/** The company and all its sites take cards through this provider from now on. */
export function switchProvider({ records }: Sandbox, type: PaymentProvider['type']) {
  const ewayKeys = { pay_now_api_key: 'epk_sandbox', api_key: 'key_sandbox', password: 'password_sandbox' };
  // Spreading `false` adds nothing, so only eWAY's entry carries the two extra keys and the
  // password.
  records.company.payment_provider = { type, key: 'pk_sandbox', ...(type === 'eway' && ewayKeys) };
  for (const site of records.sites) {
    // A site with `stripe` and `paypal` that switches to `square` ends with `square` and `paypal`.
    site.payment_methods = site.payment_methods?.map((method) =>
      cardProviders.some((provider) => provider === method.type) ? { ...method, type } : method,
    );
  }
  // An id changes only if its kind doesn't fit: going to eWAY, `card_visa` becomes a new number;
  // going back, 7 becomes `card_7`.
  for (const card of records.accounts.flatMap(({ customer }) => customer.cards ?? [])) {
    // eWAY's cards have a number for an id.
    if ((type === 'eway') !== (typeof card.id === 'number'))
      card.id = type === 'eway' ? nextId(records) : `card_${card.id}`;
  }
}

/** Those who take the money. */
export const providers = (sandbox: Sandbox) =>
  routes()
    .use('/:provider{stripe|eway|square|paypal|apple-pay}/*', sandbox.misbehaviour.spoil)
    .route('/stripe', stripe(sandbox))
    .route('/eway', eway(sandbox))
    .route('/', sheets(sandbox));
