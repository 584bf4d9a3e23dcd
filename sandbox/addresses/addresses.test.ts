/** @jest-environment node */
import { sitesDeliveringTo } from '@/core/sites/zones';
import { type Place, places, type Suggestion } from '@/platform/places';
import { settings } from '@/platform/settings';
import { Sandbox } from '../sandbox';
import { startSandbox } from '../server';

jest.mock('@/platform/settings', () => ({ settings: { GOOGLE_PLACES_API_KEY: 'secret-key' } }));

let server: Awaited<ReturnType<typeof startSandbox>>;
beforeAll(async () => {
  server = await startSandbox({ port: 0 });
  settings.GOOGLE_PLACES_URL = `${server.url}/maps`;
});
afterAll(() => server.stop());

const { sites } = new Sandbox('', false).records;
const session = { session: 'one', signal: new AbortController().signal };
const near = { latitude: -33.88, longitude: 151.21 };
const suggest = (input: string, country = 'AU') => places.suggest({ input, country, near }, session);

test.each([
  ['5/88 devon', 'AU', '5/88 Devonshire Street, Surry Hills NSW 2010, Australia', [1, 6]],
  ['500 Oxford St', 'AU', '500 Oxford Street, Paddington NSW 2021, Australia', [1]],
  ['300 illawarra rd', 'AU', '300 Illawarra Road, Marrickville NSW 2204, Australia', [6]],
  ['12 george', 'AU', '12 George Street, Fitzroy VIC 3065, Australia', [2]],
  ['pittwater', 'AU', 'Pittwater Road, Manly NSW 2095, Australia', []],
  ['fremantle markets', 'AU', '74 South Terrace, Fremantle WA 6160, Australia', [4]],
  ['900 nw 23', 'US', '900 NW 23rd Avenue, Portland OR 97210, USA', [5]],
])('"%s" in %s leads to %s, where %j deliver', async (input, country, address, delivering) => {
  const [first] = (await suggest(input, country)) as Suggestion[];
  const place = (await places.details(first.place_id, session)) as Place;
  expect(place.formatted_address).toBe(address);
  expect(sitesDeliveringTo(sites, place.geometry?.location).map(({ id }) => id)).toEqual(delivering);
});

test("another country's streets aren't suggested, but any suburb or postcode is found on the map", async () => {
  expect(await suggest('900 nw 23')).toEqual([]);
  expect((await places.geocode('glenelg', 'US'))?.longitude).toBeCloseTo(138.52, 1);
  expect((await places.geocode('2095', 'AU'))?.latitude).toBeCloseTo(-33.79, 1);
  expect(await places.geocode('atlantis', 'AU')).toBeNull();
  // Both countries have some that begin so: Glenelg and NW Glisan Street.
  expect((await places.geocode('gl', 'AU'))?.latitude).toBeCloseTo(-34.98, 1);
  expect((await places.geocode('gl', 'US'))?.latitude).toBeCloseTo(45.53, 1);
});

test('the ways in which a request ends are told apart, and neither key nor text is logged', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  expect(await places.details('unknown', session)).toBe('refused');
  expect(await places.details('unknown', { session: 'one', signal: AbortSignal.abort() })).toBe('cancelled');
  jest.spyOn(globalThis, 'fetch').mockImplementation((url) => Promise.reject(new Error(`${url} is out of reach`)));
  expect(await suggest('crown')).toBe('failed');
  expect(warn).toHaveBeenCalledTimes(3);
  expect(warn.mock.calls.flat().join()).not.toMatch(/secret-key|crown/);
});
