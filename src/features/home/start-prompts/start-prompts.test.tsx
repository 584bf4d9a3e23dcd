import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { siteAlerts } from '@/core/catalogue/alerts';
import type { SiteAlert } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { ThemeTree } from '@/core/model/theme';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import { setSelectedStore, setUser, updateTheme } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { RESTORE } from '@/core/state/reducers';
import { store } from '@/core/state/store';
import { StartPrompts } from './start-prompts';

const newcomer: Customer = { id: 7, cards: [] };

const collecting = { collect_payment_on_start: true, onboarding: { show_birthday_modal: true } };
const announcing = { ...collecting, newFeatures: { showModal: true, key: 'spring' } };

const opened = () =>
  openScenes
    .get()
    .slice(1)
    .map(({ name }) => name);

type Start = { user?: Customer | false; tabbed?: boolean; seen?: string[]; alerts?: SiteAlert[] };

async function start(config: ThemeTree, { user = newcomer, tabbed = false, seen = [], alerts = [] }: Start = {}) {
  store.dispatch({ type: RESTORE, state: { ...initialState, loader: { show: false }, userHasSeenNewFeatures: seen } });
  store.dispatch(setUser(user));
  store.dispatch(setSelectedStore(1));
  store.dispatch(updateTheme({ config }));
  siteAlerts.set(alerts);
  const page = render(
    <Provider store={store}>
      <StartPrompts isTabbed={tabbed}>Tutorial</StartPrompts>
    </Provider>,
  );
  await act(async () => void jest.advanceTimersByTime(2000));
  return page;
}

const wait = () => act(async () => void jest.advanceTimersByTime(1000));

beforeEach(() => {
  jest.useFakeTimers();
  navigation.restart();
});
afterEach(() => jest.useRealTimers());

test.each<[string, ThemeTree, Start, string[], string]>([
  ['a home asks for a card', collecting, {}, ['addCard'], ''],
  ['and lets whoever has one go on', collecting, { user: { id: 7, cards: undefined } }, [], 'Tutorial'],
  ['as it does a guest', collecting, { user: false }, [], 'Tutorial'],
  ['a seen announcement is not in the way', announcing, { seen: ['spring'] }, ['addCard'], ''],
  ['tabs ask for a card first', collecting, { tabbed: true }, ['addCard'], ''],
  [
    'and without a need for one for the birthday',
    { onboarding: collecting.onboarding },
    { tabbed: true },
    ['birthday'],
    '',
  ],
])('at the start %s', async (_case, config, situation, scenes, text) => {
  const { container } = await start(config, situation);
  expect(opened()).toEqual(scenes);
  expect(container.textContent).toBe(text);
});

test('tabs with announcements ask for nothing else at the start', async () => {
  await start(announcing, { tabbed: true, seen: ['spring'] });
  expect(opened()).toEqual([]);
});

test('the card is asked for once an announcement was closed, and the rest once that is over', async () => {
  await start(announcing, { tabbed: true });
  expect(opened()).toEqual([]);
  fireEvent.click(screen.getByText('Continue'));
  await wait();
  expect(opened()).toEqual(['addCard']);
  await act(async () => openScenes.get()[1].close('added'));
  expect(store.getState().walkthrough).toEqual(['addPaymentMethod']);
  expect(opened()).toEqual(['birthday']);
});

test('alerts come before the tutorial, and a closed one stays away while the home is up', async () => {
  const alert = { type: 'alert_on_load', sites: ['1'], dates: [], message: '', timeout: 0 };
  const { container } = await start(
    {},
    {
      alerts: [
        { ...alert, id: 1, name: 'Closed tomorrow', button_text: 'Fine' },
        { ...alert, id: 2, name: 'Elsewhere', sites: ['2'] },
      ],
    },
  );
  expect(container.textContent).toBe('Closed tomorrowFine');
  fireEvent.click(screen.getByText('Fine'));
  await wait();
  expect(container.textContent).toBe('Tutorial');
  expect(store.getState().seenAlerts).toEqual([{ id: 1, timestamp: expect.any(Date) }]);
});
