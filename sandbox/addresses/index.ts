import { routes } from '../operations/routes';
import type { Sandbox } from '../sandbox';
import { addressWithId, findAddresses, placeOf, suggestionOf } from './search';

const statusOf = (found: unknown[]) => (found.length > 0 ? 'OK' : 'ZERO_RESULTS');

/** The address search and geocoding as Google answers them, for the streets round the stores. */
export const addressServices = (sandbox: Sandbox) =>
  routes()
    .use(sandbox.misbehaviour.spoil)
    .use(async (c, next) =>
      c.req.query('key') ? next() : c.json({ status: 'REQUEST_DENIED', error_message: 'The request has no key.' }),
    )
    .get('/place/autocomplete/json', (c) => {
      const { input = '', components, location } = c.req.query();
      const [latitude, longitude] = location?.split(',').map(Number) ?? [];
      const near = latitude && longitude ? { latitude, longitude } : undefined;
      const found = findAddresses(input, { country: components?.replace('country:', ''), near }).slice(0, 5);
      return c.json({ status: statusOf(found), predictions: found.map(suggestionOf) });
    })
    .get('/place/details/json', (c) => {
      const address = addressWithId(c.req.query('placeid') ?? '');
      return c.json(address ? { status: 'OK', result: placeOf(address) } : { status: 'NOT_FOUND' });
    })
    .get('/geocode/json', (c) => {
      const { address: text = '', region } = c.req.query();
      // Digits alone are a postcode here, not a house.
      const search = /^\s*\d{4,5}\s*$/.test(text) ? `,${text}` : text;
      // What is in the region comes first, but the rest is found too.
      const found = [...findAddresses(search, { country: region }), ...findAddresses(search)].slice(0, 1);
      return c.json({ status: statusOf(found), results: found.map(placeOf) });
    });
