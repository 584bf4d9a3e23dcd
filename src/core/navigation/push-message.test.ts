import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { PushMessageData } from '@/core/model/message';
import { saveMenu, setPromotions, setSelectedStore, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { knowScenes, navigation } from '.';
import { followMessage } from './push-message';
import { openScenes } from './routes';

const opened = () =>
  openScenes
    .get()
    .slice(1)
    .map(({ name, params }) => [name, params]);
const close = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'info').mockReturnValue();
  close.mockReset();
  knowScenes(['auth', 'productItems', 'rewardsHub']);
  navigation.restart();
  store.dispatch(saveMenu([{ id: 2, name: 'Burgers', products: [], sites: [] }]));
  store.dispatch(setSelectedStore('7'));
  store.dispatch(setPromotions([]));
  store.dispatch(setUser({ id: 5 }));
});

const category = { route: 'productItems', props: '{"payload_department_key":"2"}' };
const promotion = { route: 'dealModal', props: '{"payload_promotion_key":"44"}' };
const promotions = [{ id: 44 }] as Parameters<typeof setPromotions>[0];

test('a category opens half a second after the confirm, once its sheet is out of the way', () => {
  followMessage({ ...category, link: 'https://tobbins.test' }, close);
  expect(close).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(499);
  expect(opened()).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(opened()).toEqual([['productItems', expect.objectContaining({ categoryTitle: 'Burgers' })]]);
});

test('a promotion counts as it is known half a second later, and opens after the sheet has gone', () => {
  followMessage(promotion, close);
  store.dispatch(setPromotions(promotions));
  jest.advanceTimersByTime(500);
  expect(close).toHaveBeenCalledTimes(1);
  expect(opened()).toEqual([]);
  jest.advanceTimersByTime(300);
  expect(opened()).toEqual([['rewardsHub', { promotionId: '44' }]]);
});

test.each<[string, PushMessageData, () => void]>([
  ['an unknown promotion', promotion, () => {}],
  [
    'a promotion while nobody is signed in',
    promotion,
    () => {
      store.dispatch(setPromotions(promotions));
      store.dispatch(setUser(false));
    },
  ],
  ['an unknown category', { route: 'productItems', props: '{"payload_department_key":"9"}' }, () => {}],
  ['a route that is no scene', { ...category, route: 'constructor' }, () => {}],
  ['neither route nor link', {}, () => {}],
])('%s closes the message and opens nothing', (_case, message, arrange) => {
  arrange();
  followMessage(message, close);
  jest.runAllTimers();
  expect(close).toHaveBeenCalledTimes(1);
  expect(opened()).toEqual([]);
});

test('nothing opens over a payment before that has ended', () => {
  const end = beginUninterrupted();
  followMessage(category, close);
  jest.runAllTimers();
  expect(opened()).toEqual([]);
  end();
  expect(opened()).toHaveLength(1);
});
