import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { connectRouter, navigation } from '@/core/navigation';
import { BrowserRouter } from './browser-router';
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

const scenes = {
  auth: Auth,
  productItems: () => <Text>items</Text>,
  checkout: () => <Text>checkout</Text>,
  customiseItem: ({ product }: { product: { name: string } }) => <Text>{`customise ${product.name}`}</Text>,
};

const inView = (text: string) => {
  let element: Element | null = screen.queryByText(text);
  if (!element) return false;
  for (; element; element = element.parentElement) if (getComputedStyle(element).display === 'none') return false;
  return true;
};

describe.each([
  ['phones', PhoneRouter],
  ['browsers', BrowserRouter],
])('the router for %s', (_name, Router) => {
  const changed = jest.fn();
  const go = (step: () => void) => act(async () => step());

  beforeEach(async () => {
    jest.spyOn(console, 'info').mockReturnValue();
    changed.mockReset();
    render(<Router scenes={scenes} onStateChange={changed} />);
    await go(() => {});
  });
  afterEach(() => connectRouter(null));

  test('begins at the first scene, and leaves it mounted under the next', async () => {
    expect(inView('start with nothing')).toBe(true);
    await go(() => navigation.open('checkout', { company: null }));
    expect(navigation.current()).toBe('checkout');
    expect(changed).toHaveBeenCalledTimes(1);
    expect([inView('start with nothing'), inView('checkout')]).toEqual([false, true]);
    expect(screen.queryByText('start with nothing')).not.toBeNull();
    await go(navigation.pop);
    expect(inView('start with nothing')).toBe(true);
    await go(navigation.pop);
    expect(navigation.current()).toBe('auth');
  });

  test('a lightbox lies over the stack until something opens in it', async () => {
    const product = { name: 'Margherita' } as never;
    await go(() => navigation.open('checkout', { company: null }));
    await go(() => navigation.open('customiseItem', { company: null, product }));
    expect([inView('checkout'), inView('customise Margherita')]).toEqual([true, true]);
    await go(() => navigation.openByRoute('productItems', {}));
    expect([inView('items'), inView('customise Margherita')]).toEqual([true, false]);
    await go(navigation.pop);
    expect(navigation.current()).toBe('checkout');
  });

  test('a restart leaves nothing behind the first scene, which begins anew with its props', async () => {
    await go(() => navigation.open('checkout', { company: null }));
    await go(() => navigation.restart({ route: 'dealModal' }));
    expect(inView('start with dealModal')).toBe(true);
    expect(screen.queryByText('checkout')).toBeNull();
    await go(navigation.pop);
    expect(navigation.current()).toBe('auth');
  });

  test('returns to an open scene, replaces the last one, and ignores what isn’t there', async () => {
    await go(() => navigation.openByRoute('productItems', {}));
    await go(() => navigation.open('checkout', { company: null }));
    await go(() => navigation.replace('checkout', { company: null }));
    await go(() => navigation.popTo('productItems'));
    expect(inView('items')).toBe(true);
    await go(() => navigation.popTo('checkout'));
    await go(() => navigation.openByRoute('toString', {}));
    await go(() => navigation.openByRoute('coinSpin', {}));
    expect(navigation.current()).toBe('productItems');
  });
});
