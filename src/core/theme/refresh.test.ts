import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Theme } from '@/core/model/theme';
import { setCompany, setSelectedStore, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { deviceStorage } from '@/platform/storage';
import { fileName, followSiteTheme, refreshTheme } from './refresh';

const site = 'https://cdn.test/';

/** What the net answers by address: "cut" is a reply whose body breaks off. */
let net: Record<string, 'whole' | 'missing' | 'cut' | Promise<void>>;
let asked: string[];

const reply = (how: unknown) => ({
  ok: how !== 'missing',
  status: how === 'missing' ? 404 : 200,
  arrayBuffer: async () => {
    if (how === 'cut') throw new TypeError('network error');
    await how;
  },
});

beforeEach(() => {
  asked = [];
  net = {};
  for (const name of ['logo.png', 'hero.jpg', 'hero.png']) deviceStorage.remove(`file.${name}`);
  store.dispatch(setCompany({ id: 1, name: 'Brand' } as Company));
  store.dispatch(updateTheme({}));
  jest.spyOn(console, 'warn').mockReturnValue();
  globalThis.fetch = jest.fn(async (url) => {
    asked.push(String(url).replace(site, ''));
    return reply(net[String(url).replace(site, '')] ?? 'whole');
  }) as unknown as typeof fetch;
});

const refresh = (theme: unknown) => {
  jest.spyOn(api, 'fetchTheme').mockResolvedValue(theme as Theme);
  return refreshTheme();
};

const saved = () => store.getState().theme.savedAssets;

test.each([
  ['logo', 'a.png', 'logo.png'],
  ['spin', 'a.json', 'spin.json'],
  ['logo', 'a.PNG', 'logo.png'],
  ['hero', 'a.jpg?size=2', 'hero.png'],
  ['../theme', 'a.png', null],
  ['..\\theme', 'a.png', null],
])('the picture "%s" from %s is kept as %s', (name, url, file) => {
  expect(fileName(name, url)).toBe(file);
});

test('what came whole is used again; what was cut off, is missing or has a new address is fetched', async () => {
  net = { 'cut.png': 'cut', 'gone.png': 'missing' };
  const assets = { logo: `${site}a.png`, hero: `${site}cut.png`, coin: `${site}gone.png`, none: null, '../x': site };
  await refresh({ assets });
  expect(saved()).toEqual({ logo: `${site}a.png`, hero: null, coin: null, none: null, '../x': null });

  asked = [];
  net = {};
  await refresh({ assets });
  expect(asked.sort()).toEqual(['cut.png', 'gone.png']);

  asked = [];
  await refresh({ assets: { ...assets, logo: `${site}b.png` } });
  expect(asked).toEqual(['b.png']);
  expect(saved()).toMatchObject({ logo: `${site}b.png`, hero: `${site}cut.png` });
});

test('the theme shows at once, and a picture that hangs holds it up for a while only', async () => {
  jest.useFakeTimers();
  let arrive = () => {};
  net = { 'slow.png': new Promise((resolve) => (arrive = resolve)) };
  const done = jest.fn();
  refresh({ config: { a: 1 }, assets: { hero: `${site}slow.png` } }).then(done);
  await jest.advanceTimersByTimeAsync(9_000);
  expect(store.getState().theme.config).toEqual({ a: 1 });
  expect(done).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1_000);
  expect(done).toHaveBeenCalled();
  arrive();
  await jest.advanceTimersByTimeAsync(100);
  expect(saved()).toEqual({ hero: `${site}slow.png` });
  jest.useRealTimers();
});

test('a theme without pictures keeps those of earlier ones, and nothing changes for the same theme', async () => {
  store.dispatch(updateTheme({ savedAssets: { old: 'file' } }));
  await refresh({ config: {}, assets: { logo: null } });
  const before = store.getState().theme;
  expect(before.savedAssets).toEqual({ old: 'file' });
  await refresh({ config: {}, assets: { logo: null } });
  expect(store.getState().theme).toBe(before);
});

test.each([undefined, null, [], 'REQUEST_FAILED'])('the reply %j is no theme', async (theme) => {
  const before = store.getState().theme;
  expect(await refresh(theme)).toBe('REQUEST_FAILED');
  expect(store.getState().theme).toBe(before);
});

test('an earlier request that is answered late changes nothing', async () => {
  let answer: (theme: Theme) => void = () => {};
  jest.spyOn(api, 'fetchTheme').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const late = refreshTheme();
  await refresh({ config: { newest: true } });
  answer({ config: { newest: false } });
  await late;
  expect(store.getState().theme.config).toEqual({ newest: true });
});

test.each<[string, unknown, string[]]>([
  ['comes', { assets: { hero: `${site}slow.png`, logo: `${site}b.png` } }, ['slow.png', 'b.png']],
  ['fails', 'REQUEST_FAILED', ['slow.png']],
])(
  'a picture on its way is fetched once and shows, though the theme is asked for again and %s',
  async (_, next, fetched) => {
    jest.useFakeTimers();
    let arrive = () => {};
    net = { 'slow.png': new Promise((resolve) => (arrive = resolve)) };
    void refresh({ assets: { hero: `${site}slow.png` } });
    await jest.advanceTimersByTimeAsync(10_000);
    void refresh(next);
    await jest.advanceTimersByTimeAsync(1_000);
    arrive();
    await jest.advanceTimersByTimeAsync(100);
    expect(saved()).toMatchObject({ hero: `${site}slow.png` });
    expect(asked).toEqual(fetched);
    jest.useRealTimers();
  },
);

test('another site’s theme, which may have its own currency, is asked for until it has come', async () => {
  await refresh({ config: { currency_symbol: '€' } });
  const fetchTheme = jest.spyOn(api, 'fetchTheme').mockClear().mockResolvedValueOnce('REQUEST_FAILED');
  fetchTheme.mockResolvedValue({ config: { currency_symbol: '£' } });
  store.dispatch(setSelectedStore(2));
  for (let time = 0; time < 3; time += 1) await followSiteTheme();
  expect(fetchTheme.mock.calls).toEqual([
    [1, '2'],
    [1, '2'],
  ]);
  expect(store.getState().theme.config).toEqual({ currency_symbol: '£' });
});

test('the late theme of a site that was chosen and left again changes nothing, and nobody waits for it', async () => {
  jest.useFakeTimers();
  store.dispatch(setSelectedStore(1));
  await refresh({ config: { currency_symbol: '€' } });
  let answer: (theme: Theme) => void = () => {};
  jest.spyOn(api, 'fetchTheme').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  store.dispatch(setSelectedStore(2));
  const followed = followSiteTheme();
  await jest.advanceTimersByTimeAsync(3000);
  await followed;
  store.dispatch(setSelectedStore(1));
  await followSiteTheme();
  answer({ config: { currency_symbol: '£' } });
  await jest.advanceTimersByTimeAsync(100);
  expect(store.getState().theme.config).toEqual({ currency_symbol: '€' });
  jest.useRealTimers();
});
