import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { api } from '@/core/backend';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import { useInView } from '@/ui/in-view';
import { BrowserRouter } from './browser-router';
import type { SceneTable } from './contract';
import { PhoneRouter } from './phone-router';

// The phones' stack measures itself with this.
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};

function Auth({ route }: { route?: string }) {
  return <Text>{`start with ${route ?? 'nothing'}`}</Text>;
}

const named = (name: string) => () => <Text>{`${name}${useInView() ? ', in view' : ''}`}</Text>;

const scenes = {
  auth: Auth,
  checkout: named('checkout'),
  account: named('account'),
  support: named('support'),
  code: () => {
    throw new Error('A sheet that can’t be drawn');
  },
} as Partial<SceneTable> as SceneTable;

function isShown(text: string | RegExp) {
  let element: Element | null = screen.queryByText(text);
  if (!element) return false;
  for (; element; element = element.parentElement) {
    const { display, visibility } = getComputedStyle(element);
    if (display === 'none' || visibility === 'hidden') return false;
  }
  return true;
}

describe.each([
  ['phones', PhoneRouter],
  ['browsers', BrowserRouter],
])('the router for %s', (_name, Router) => {
  const go = (step: () => void) => act(async () => step());
  const closeTop = () => openScenes.get().at(-1)?.close();

  beforeEach(async () => {
    navigation.restart();
    render(<Router scenes={scenes} />);
    await go(() => {});
  });

  test('begins at the first scene, and leaves it mounted under the next', async () => {
    const first = screen.getByText('start with nothing');
    await go(() => navigation.open('checkout'));
    expect([isShown('start with nothing'), isShown('checkout, in view')]).toEqual([false, true]);
    await go(closeTop);
    expect(isShown('start with nothing')).toBe(true);
    expect(screen.getByText('start with nothing')).toBe(first);
  });

  test('a lightbox lies over its scene, and comes back from beneath what it opened', async () => {
    await go(() => navigation.open('checkout'));
    await go(() => navigation.open('account'));
    expect([isShown('checkout'), isShown('account, in view')]).toEqual([true, true]);
    await go(() => navigation.open('support'));
    expect([isShown(/account/), isShown('support, in view')]).toEqual([false, true]);
    await go(closeTop);
    expect([isShown('checkout'), isShown('account, in view')]).toEqual([true, true]);
  });

  test('a restart leaves nothing behind the first scene, which begins anew with its props', async () => {
    await go(() => navigation.open('checkout'));
    await go(() => navigation.restart({ route: 'dealModal' }));
    expect(isShown('start with dealModal')).toBe(true);
    expect(screen.queryByText(/checkout/)).toBeNull();
  });

  test('a sheet that crashes gives way to an apology, and the page beneath goes on', async () => {
    jest.spyOn(console, 'error').mockReturnValue();
    jest.spyOn(api, 'writeToCrashlog').mockResolvedValue('error');
    await go(() => navigation.open('checkout'));
    await go(() => navigation.open('code'));
    expect(await screen.findByText(/something went wrong/)).toBeTruthy();
    expect(isShown('checkout')).toBe(true);
    await go(closeTop);
    expect(isShown('checkout, in view')).toBe(true);
  });
});
