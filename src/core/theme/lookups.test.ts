import type { Theme } from '@/core/model/theme';
import { createThemeMethods, type Region } from './lookups';

const methods = (theme: Theme, { region = 'AU', kiosk = false }: { region?: Region; kiosk?: boolean } = {}) =>
  createThemeMethods(() => ({ theme, kioskMode: { enabled: kiosk } }), region);

describe('the variants of a value', () => {
  const config = {
    home: { title: 'plain' },
    US: { home: { title: 'US' }, kiosk: { home: { title: 'US kiosk' } } },
    kiosk: { home: { title: 'kiosk' } },
  };
  const { US, kiosk, ...plain } = config;
  const { kiosk: _, ...usWithoutKiosk } = US;

  test.each([
    ['AU', false, config, 'plain'],
    ['AU', true, config, 'kiosk'],
    ['AU', true, plain, 'plain'],
    ['US', false, config, 'US'],
    ['US', false, plain, 'plain'],
    ['US', true, config, 'US kiosk'],
    ['US', true, { ...config, US: usWithoutKiosk }, 'kiosk'],
    ['US', true, { ...plain, US: usWithoutKiosk }, 'plain'],
    ['AU', true, { ...plain, kiosk: { home: { title: null } } }, 'plain'],
  ] as const)('%s, kiosk %s', (region, inKiosk, tree, expected) => {
    expect(methods({ config: tree }, { region, kiosk: inKiosk }).getConfig('home,title')).toBe(expected);
  });
});

test('false, 0 and "" are values; what is missing or null is none', () => {
  const config = { menu: { off: false, none: 0, empty: '', nothing: null, text: 'abc' } };
  const { getConfig } = methods({ config });
  expect(['off', 'none', 'empty'].map((key) => getConfig(`menu,${key}`))).toEqual([false, 0, '']);
  for (const path of ['menu,nothing', 'menu,missing', 'menu,text,length', 'menu,toString', 'other'])
    expect(getConfig(path)).toBeNull();
  expect(getConfig('menu')).toBe(config.menu);
});

describe('styles', () => {
  const theme: Theme = {
    elements: { home: { text: ['bold', "{color: 'red', padding: 4}", 'unknown', 7], title: 'bold', gone: null } },
    classes: { bold: { fontWeight: '700' }, US_bold: { fontWeight: '900' } },
  };

  test('are classes and styles given as text, in their order', () => {
    const inline = { color: 'red', padding: 4 };
    expect(methods(theme).getStyle('home,text')).toEqual([{ fontWeight: '700' }, inline]);
    expect(methods(theme, { region: 'US' }).getStyle('home,text')).toEqual([{ fontWeight: '900' }, inline]);
    for (const path of ['home', 'home,title', 'home,gone', 'home,missing'])
      expect(methods(theme).getStyle(path)).toEqual([]);
  });

  test('leave out what can’t be read', () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const { getStyle } = methods({ ...theme, elements: { text: ['{color:', 'bold'] } });
    expect(getStyle('text')).toEqual([{ fontWeight: '700' }]);
    expect(warn).toHaveBeenCalledTimes(1);
  });
});

test('an asset is where the device keeps it, or ""', () => {
  const savedAssets = { logo: 'file:logo', US_logo: 'file:us', star: 'file:star', US_star: '', failed: null };
  const names = ['logo', 'star', 'failed', 'missing'];
  const answers = (region: Region) => names.map((name) => methods({ savedAssets }, { region }).getAsset(name));
  expect(answers('AU')).toEqual(['file:logo', 'file:star', '', '']);
  expect(answers('US')).toEqual(['file:us', 'file:star', '', '']);
});

test('the same question has the same answer until the theme or the mode changes', () => {
  const state = {
    theme: { elements: { text: ['bold'], kiosk: { text: ['large'] } }, classes: { bold: {}, large: {} } } as Theme,
    kioskMode: { enabled: false },
  };
  const { getStyle } = createThemeMethods(() => state, 'AU');
  const first = getStyle('text');
  expect(getStyle('text')).toBe(first);
  state.kioskMode = { enabled: true };
  expect(getStyle('text')[0]).toBe(state.theme.classes?.large);
  state.theme = {};
  expect(getStyle('text')).toEqual([]);
});

test('an empty theme misses everything', () => {
  for (const theme of [{}, { config: null, elements: null, classes: null, savedAssets: null }]) {
    const { getConfig, getStyle, getAsset } = methods(theme, { region: 'US', kiosk: true });
    expect([getConfig('a,b'), getStyle('a,b'), getAsset('a')]).toEqual([null, [], '']);
  }
});
