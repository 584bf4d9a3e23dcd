import type { SiteAlert } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { ThemeTree } from '@/core/model/theme';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { nextPrompt } from './start-prompts';

const alert = { id: 1, name: 'Closed tomorrow' } as SiteAlert;
const newcomer: Customer = { id: 7, cards: [] };
const regular: Customer = { id: 8, cards: [{ id: 'card' }] as Customer['cards'], dob: '01/02/1990' };

const everything = {
  newFeatures: { showModal: true, key: 'spring' },
  collect_payment_on_start: true,
  onboarding: { show_birthday_modal: true },
};

type Situation = { user: Customer | false; walkthrough: string[]; seen: string[] };

const ask = (config: ThemeTree, { user = newcomer, walkthrough = [], seen = [] }: Partial<Situation> = {}) => {
  store.dispatch(updateTheme({ config }));
  return nextPrompt({ user, walkthrough, userHasSeenNewFeatures: seen }, { alerts: [alert], asksBirthday: true });
};

test.each<[string, ThemeTree, Partial<Situation>, string]>([
  ['an announcement comes first', everything, {}, 'whats-new'],
  ['an older one was seen', everything, { seen: ['winter'] }, 'whats-new'],
  ['then the card', everything, { seen: ['spring'] }, 'card'],
  ['then the birthday', everything, { seen: ['spring'], walkthrough: ['addPaymentMethod'] }, 'birthday'],
  [
    'then the alerts',
    everything,
    { seen: ['spring'], walkthrough: ['addPaymentMethod', 'shownBirthdayModal'] },
    'alerts',
  ],
  ['a card and a birthday are known', everything, { user: regular, seen: ['spring'] }, 'alerts'],
  ['nobody is signed in', everything, { user: false, seen: ['spring'] }, 'alerts'],
  ['an announcement that the brand has switched off', { newFeatures: { key: 'spring' } }, {}, 'alerts'],
])('%s', (_case, config, situation, prompt) => {
  expect(ask(config, situation)).toBe(prompt);
});

test('nothing is left for a home that has nothing to tell', () => {
  store.dispatch(updateTheme({ config: {} }));
  expect(nextPrompt({ user: newcomer, walkthrough: [], userHasSeenNewFeatures: [] })).toBeNull();
});
