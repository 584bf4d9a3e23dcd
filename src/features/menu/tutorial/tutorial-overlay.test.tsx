import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Site } from '@/core/model/site';
import type { ThemeTree } from '@/core/model/theme';
import { clearOrderItems, setCompany, setSites, updateOrderItems, updateTheme } from '@/core/state/actions';
import { type AppState, initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { InView } from '@/ui/in-view';
import type { TutorialType } from './lessons';
import { TutorialOverlay } from './tutorial-overlay';
import { isTutorialDue } from './tutorial-rule';

const sites = [{ id: 1, loyalty: [{ id: 1, type: 'points' }] }] as Site[];
const ready: AppState = { ...initialState, loader: { show: false }, sites };
const withoutCard = { user: { id: 7, cards: [] } };
const collecting = { collect_payment_on_start: true };

test.each<[string, TutorialType, ThemeTree, Partial<AppState>, boolean]>([
  ['at first', 'rewards_hub', {}, {}, true],
  ['only where there are coins', 'rewards_hub', {}, { sites: [] }, false],
  ['while something loads', 'rewards_hub', {}, { loader: { show: true } }, false],
  ['once it was understood', 'rewards_hub', {}, { walkthrough: ['rewards_hub'] }, false],
  ['with an empty cart', 'checkout_button', {}, {}, false],
  ['before an announcement', 'mainCategoryTabs', { newFeatures: { showModal: true, key: 'spring' } }, {}, false],
  ['before the card was asked for', 'mainCategoryTabs', collecting, withoutCard, false],
  ['to a guest who is not asked for one', 'mainCategoryTabs', collecting, {}, true],
])('a tutorial shows %s', (_case, type, config, state, due) => {
  store.dispatch(updateTheme({ config }));
  expect(isTutorialDue({ ...ready, ...state }, type)).toBe(due);
});

describe('the overlay', () => {
  const hint = (type: TutorialType, inView = true) => (
    <Provider store={store}>
      <InView when={inView}>
        <TutorialOverlay type={type} />
      </InView>
    </Provider>
  );
  const show = (type: TutorialType) => render(hint(type));
  const pass = (milliseconds: number) => act(async () => void jest.advanceTimersByTime(milliseconds));
  const register = jest.fn();

  beforeEach(() => {
    jest.useFakeTimers();
    jest.spyOn(api, 'updateFcmToken').mockImplementation(register);
    store.dispatch(updateTheme({ config: { custom_coin_name: 'Crumbs' } }));
    store.dispatch(setCompany({ id: 3, name: 'Tobbin' } as Company));
    store.dispatch(setSites(sites));
    store.dispatch({ type: 'UPDATE_LOADER', data: { show: false } });
  });
  afterEach(() => jest.useRealTimers());

  test('is understood once, and a guest may then get messages', async () => {
    const { container } = show('rewards_hub');
    expect(container.textContent).toContain('Earn Crumbs for every order');
    fireEvent.click(screen.getByText('GOT IT!'));
    fireEvent.click(screen.getByText('GOT IT!'));
    expect(store.getState().walkthrough).toEqual([]);
    await pass(400);
    expect(store.getState().walkthrough).toEqual(['rewards_hub']);
    expect(container.textContent).toBe('');
    expect(register.mock.calls).toEqual([[{ company: 3, customer_id: null, email: null, site_id: null }]]);
  });

  test('waits until no sheet lies over the screen', () => {
    const { container, rerender } = render(hint('mainCategoryTabs', false));
    expect(container.textContent).toBe('');
    rerender(hint('mainCategoryTabs'));
    expect(container.textContent).toContain('Swipe left or right');
  });

  test('waits for the first item in the cart', async () => {
    const { container } = show('checkout_button');
    expect(container.textContent).toBe('');
    await act(async () => void store.dispatch(updateOrderItems([{ id: 1 }] as unknown as CartLine)));
    expect(container.textContent).toContain('Added to cart');
    await act(async () => void store.dispatch(clearOrderItems()));
    expect(container.textContent).toBe('');
  });
});
