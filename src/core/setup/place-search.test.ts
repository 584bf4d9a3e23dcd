import { Lifetime } from '@/core/lifetime/lifetime';
import { type Place, type PlacesReply, places, type Suggestion } from '@/platform/places';
import { beforeSearch, PlaceSearch, type SearchState } from './place-search';

let mockSessions = 0;
jest.mock('@/platform/crypto', () => ({ randomId: () => `session ${++mockSessions}` }));

type Request = { about: unknown; session: string; answer: (reply: unknown) => void };

const area = { near: { latitude: 1, longitude: 2 }, country: 'AU' };
const suggestion = (firstTerm: string): Suggestion => ({ place_id: 'id', terms: [{ value: firstTerm }] });
const place: Place = { name: 'High St', formatted_address: 'High St, Riverton' };

let requests: Request[];
let state: SearchState;
let search: PlaceSearch;

const service = <T>(about: unknown, { session, signal }: { session: string; signal: AbortSignal }) =>
  new Promise<PlacesReply<T>>((answer) => {
    requests.push({ about, session, answer: answer as Request['answer'] });
    signal.addEventListener('abort', () => answer('cancelled'));
  });

async function type(...texts: string[]) {
  for (const text of texts) {
    search.type(text, area);
    await jest.advanceTimersByTimeAsync(200);
  }
  await jest.advanceTimersByTimeAsync(50);
}

async function answer(reply: unknown) {
  requests.at(-1)?.answer(reply);
  await jest.advanceTimersByTimeAsync(0);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(places, 'suggest').mockImplementation(service);
  jest.spyOn(places, 'details').mockImplementation(service);
  requests = [];
  state = beforeSearch;
  search = new PlaceSearch(new Lifetime(), (change) => (state = { ...state, ...change }));
});

test('a burst of letters is one request, and the sign shows until the newest is answered', async () => {
  await type('1', '12', '12 H');
  await type('12 Hi');
  expect(requests.map(({ about }) => about)).toEqual([
    { input: '12 H', ...area },
    { input: '12 Hi', ...area },
  ]);
  expect(state.searching).toBe(true);
  await answer([suggestion('12')]);
  expect(state).toEqual({ ...beforeSearch, suggestions: [suggestion('12')] });
});

test('a failure is told and keeps the suggestions; an emptied field clears them and what is on its way', async () => {
  await type('12');
  await answer([suggestion('12')]);
  await type('12 H');
  await answer('failed');
  expect(state).toEqual({ ...beforeSearch, suggestions: [suggestion('12')], trouble: 'searchFailed' });
  await type('12 Hi');
  await type('');
  await answer([suggestion('late')]);
  expect(requests).toHaveLength(3);
  expect(state).toEqual(beforeSearch);
});

test('a search that finds nothing says so, and so does one that is never answered', async () => {
  await type('12 Hihg');
  await answer([]);
  expect(state.trouble).toBe('nothingFound');
  await type('12 High');
  await jest.advanceTimersByTimeAsync(30_000);
  expect(state).toMatchObject({ searching: false, trouble: 'searchFailed' });
});

test.each<[string, string, Record<string, string>, boolean]>([
  ['12', 'street_address', { street_number: '12', route: 'High St' }, true],
  ['12', 'route', { route: 'Highway 12' }, true],
  ['High St', 'route', { route: 'High St' }, false],
  ['NW 23rd Avenue', 'route', { route: 'NW 23rd Avenue' }, false],
  ['Calle 23', 'route', { route: 'Calle 23' }, false],
  ['Calle de Alcalá', 'street_address', { street_number: '45', route: 'Calle de Alcalá' }, true],
  ['Town Hall', 'establishment', { route: 'High St' }, true],
])('whether %j, a %s of %j, is precise enough', async (term, kind, parts, containsStreetNumber) => {
  const chosen = search.choose(suggestion(term));
  const address_components = Object.entries(parts).map(([type, long_name]) => ({ long_name, types: [type] }));
  await answer({ ...place, types: [kind], address_components });
  expect(await chosen).toMatchObject({ shortAddress: 'High St', place_id: 'id', containsStreetNumber });
});

test.each([
  ['is refused', 'refused', false],
  ['is cancelled', null, false],
  ['gets no answer', 'failed', true],
])('the session after a place %s', async (_case, reply, goesOn) => {
  const chosen = search.choose(suggestion('12'));
  expect(state.chosen).toBe('id');
  if (reply) await answer(reply);
  expect(state).toMatchObject(reply ? { chosen: null, trouble: 'placeFailed' } : { chosen: 'id' });
  await type('12 H');
  expect(await chosen).toBeNull();
  expect(requests[1].session === requests[0].session).toBe(goesOn);
});
