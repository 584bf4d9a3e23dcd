/*
 * Tests the two places where upsells appear, the menu's sheet and checkout's strip, through the
 * app's own store and navigation. Timers are faked so that the strip's delayed steps run on
 * demand.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { atSite, burger, coffee, inWords, line, menuOf, tea } from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Upsell } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import * as actions from '@/core/state/actions';
import { store } from '@/core/state/store';
import { InView } from '@/ui/in-view';
import { UpsellStrip } from './upsell-strip';
import { Upsells } from './upsells';

/**
 * The location doubles as the id, which is why the kiosk test expects an `upsell_id` of
 * `checkout`.
 */
const drinks = (location: string, more: Partial<Upsell> = {}): Upsell => ({
  id: location,
  name: 'Thirsty?',
  type: 'upsell',
  location,
  sites: atSite(),
  upsell_elements: { categories: [], products: [coffee.id, tea.id] },
  conditions: [],
  ...more,
});

const inApp = (children: ReactNode) => <Provider store={store}>{children}</Provider>;
const add = (added: CartLine) => act(() => void store.dispatch(actions.updateOrderItems(added)));

beforeEach(() => {
  jest.useFakeTimers();
  navigation.restart();
  store.dispatch(actions.setSelectedStore('1'));
  // Tea loses its modifiers here so that a kiosk can add it at once, while coffee still leads to
  // the editor.
  store.dispatch(actions.saveMenu(menuOf(burger, coffee, { ...tea, modifiers: [] })));
  store.dispatch(actions.filterOrderItems([line(burger)]));
});

test('the menu offers once for several units, when nothing lies over it, and nothing for what was taken', () => {
  store.dispatch(actions.updateUpsells([drinks('after_add')]));
  const menu = (inView: boolean) =>
    inApp(
      <InView when={inView}>
        <Upsells isMenuShown />
      </InView>,
    );
  const { rerender } = render(menu(false));
  // Both additions happen while the menu is covered, so the offer has to wait for the next
  // rerender.
  add(line(burger));
  add(line(burger));
  expect(navigation.current()).toBe('auth');
  rerender(menu(true));
  expect(navigation.current()).toBe('upsell');

  rerender(menu(false));
  // The upsell sheet is still open at this point, so the tea counts as coming from the offer and
  // leads to no further one.
  add(line(tea));
  navigation.leave('upsell');
  rerender(menu(true));
  expect(navigation.current()).toBe('auth');
});

test('a kiosk’s strip adds a plain product once at a double tap, and opens the editor for others', () => {
  store.dispatch(actions.updateKioskData({ enabled: true }));
  store.dispatch(actions.updateUpsells([drinks('checkout', { maximum_attempts: 1 })]));
  render(inApp(<UpsellStrip />));
  fireEvent.click(screen.getByRole('button', { name: /^Coffee/ }));
  expect(navigation.current()).toBe('customiseItem');

  fireEvent.click(screen.getByRole('button', { name: /^Tea/ }));
  // No time has passed since the first tap, so this one meets the busy flag.
  fireEvent.click(screen.getByRole('button', { name: /^Tea/ }));
  act(() => jest.advanceTimersByTime(1000));
  const { orderItems } = store.getState();
  expect(inWords(orderItems)).toBe('Burger Tea');
  expect(orderItems[1][0]).toMatchObject({ upsell_id: 'checkout' });
  // Taking the tea makes the strip choose again, and with `maximum_attempts` at 1 the same offer
  // does not return.
  expect(screen.queryByText('Thirsty?')).toBeNull();
});
