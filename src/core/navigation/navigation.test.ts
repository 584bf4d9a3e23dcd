import { Lifetime } from '@/core/lifetime/lifetime';
import type { Product } from '@/core/model/menu';
import { setProductGroupModal, updateKioskEnabled } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { navigation } from '.';
import { layAskedSheets } from './asked-sheets';
import { openScenes } from './routes';

const names = () => openScenes.get().map(({ name }) => name);
const top = () => openScenes.get()[openScenes.get().length - 1];

beforeEach(() => {
  jest.spyOn(console, 'info').mockReturnValue();
  navigation.restart();
});

test('a scene closes itself, and not the next of its kind', async () => {
  const first = navigation.ask('addCard', {});
  const { close } = top();
  navigation.open('addCard', { condensedStyle: true });
  close('added');
  close();
  expect(await first).toBe('added');
  expect(openScenes.get()).toMatchObject([{ name: 'auth' }, { params: { condensedStyle: true } }]);
});

test('the second tap of a double tap opens nothing more, and gets no answer', async () => {
  const [first, second] = [1, 2].map(() => navigation.ask('code', { from: 'checkout' }));
  expect(names()).toEqual(['auth', 'code']);
  expect(await second).toBeUndefined();
  top().close('order');
  expect(await first).toBe('order');
  navigation.open('code', { from: 'checkout' });
  expect(names()).toEqual(['auth', 'code']);
});

test('a scene of the stack lies over the sheet that opened it, and takes its own sheets along', async () => {
  navigation.open('account');
  navigation.open('orderHistory');
  const { close } = top();
  const card = navigation.ask('addCard', {});
  expect([navigation.current(), navigation.inFront()]).toEqual(['addCard', 'orderHistory']);
  close();
  expect(names()).toEqual(['auth', 'account']);
  expect(await card).toBeUndefined();
});

test.each<[string, (life: Lifetime) => void]>([
  ['a restart', () => navigation.restart()],
  ['a return to the menu', () => navigation.backToMenu()],
  ['the end of whoever asked', (life) => life.end()],
])('%s ends a question without an answer', async (_case, end) => {
  const life = new Lifetime();
  const card = navigation.ask('addCard', {}, life);
  end(life);
  expect(await card).toBeUndefined();
  expect(names()).toEqual(['auth']);
});

test("at a kiosk the way back to the menu never ends at its home with the customer's things", () => {
  store.dispatch(updateKioskEnabled(true));
  navigation.open('productTypes');
  navigation.open('orderHistory');
  navigation.backToMenu();
  expect(names()).toEqual(['auth', 'productTypes']);
  top().close();
  navigation.open('orderHistory');
  navigation.backToMenu();
  expect(openScenes.get()).toMatchObject([{ name: 'auth', params: { redirect: true } }]);
  store.dispatch(updateKioskEnabled(false));
});

test('the first scene stays, and what has no screen opens nothing', async () => {
  top().close();
  // A push message may name whatever it likes.
  expect(await navigation.ask('nowhere' as 'birthday', {})).toBeUndefined();
  expect(names()).toEqual(['auth']);
});

test('a sheet that the store asks for is laid once, and its key is emptied however it goes', async () => {
  const stop = layAskedSheets();
  const askFor = (id: number) => store.dispatch(setProductGroupModal({ selectedGroup: { id } as Product, data: null }));
  const settle = () => new Promise((resolve) => setTimeout(resolve));
  askFor(1);
  askFor(2);
  await settle();
  expect(openScenes.get()).toMatchObject([{ name: 'auth' }, { params: { group: { id: 2 } } }]);
  navigation.restart();
  await settle();
  expect(store.getState().productGroupModal.selectedGroup).toBeNull();
  stop();
});
