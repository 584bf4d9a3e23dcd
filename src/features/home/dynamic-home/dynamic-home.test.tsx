import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { Category } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import type { HomeElement, Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { saveMenu, setPromotions, setSelectedStore, setSites, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { DynamicHome } from './dynamic-home';
import { fillIn, getDayBasedOnTime } from './render-element';

const text = (children: string, more: Partial<HomeElement> = {}): HomeElement => ({ type: 'Text', children, ...more });

const touchable = (name: string, props: Record<string, unknown>): HomeElement => ({
  type: 'TouchableOpacity',
  props,
  children: [text(name)],
});

const routeToOrder = jest.fn();
const routeToRewards = jest.fn();
const open = jest.fn();

function show(home_screen: HomeElement[]) {
  store.dispatch(setSites([{ id: 1, home_screen } as Site]));
  return render(
    <Provider store={store}>
      <DynamicHome routeToOrder={routeToOrder} routeToRewards={routeToRewards} />
    </Provider>,
  );
}

const shown = () => document.body.textContent;

beforeEach(() => {
  jest.spyOn(navigation, 'open').mockImplementation(open);
  jest.spyOn(navigation, 'ask').mockImplementation(open);
  store.dispatch(setSelectedStore(1));
  store.dispatch(setUser({ id: 7, first_name: 'Sam', loyalty_points: '400' }));
});
afterEach(() => {
  jest.useRealTimers();
  open.mockReset();
});

test('variables are filled in once each, after a blank', () => {
  const user = { id: 7, first_name: '$&', last_name: '' };
  expect(fillIn('Hi {first_name} {last_name}!', ['first_name', 'last_name'], user)).toBe('Hi $&!');
  expect(fillIn('{first_name} {first_name} {first_name}', ['first_name'], user)).toBe('{first_name} $& {first_name}');
  expect(fillIn('Hi {first_name} {constructor}', ['first_name', 'constructor'], false)).toBe('Hi');
});

test('the day has four times', () => {
  expect([0, 10, 11, 13, 14, 16, 17, 23].map((hour) => getDayBasedOnTime(hour))).toEqual([
    'morning',
    'morning',
    'midday',
    'midday',
    'afternoon',
    'afternoon',
    'evening',
    'evening',
  ]);
});

test('elements show by their condition and time', () => {
  jest.useFakeTimers({ now: new Date(2026, 4, 4, 13, 59) });
  show([
    text('A {first_name};', { variables: ['first_name'] }),
    text('B;', { condition: ['!user'] }),
    text('Bare;', { variables: null as unknown as undefined }),
    text('C;', { props: { time: 'midday' } }),
    text('D;', { props: { time: 'evening' } }),
    { type: 'Unheard', props: { time: 'evening' }, children: [text('E;')] },
    { type: 'View', children: 'F;' },
    { type: 'View', condition: [], children: [text('G;')] },
  ]);
  expect(shown()).toBe('A Sam;Bare;C;E;');
});

test('a broken element leaves the others alone', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  show([
    text('before '),
    { type: 'HomeCarousel', props: { data: 'no list' } },
    null as unknown as HomeElement,
    { type: 'Text', props: { onLayout: 'alert(1)', dangerouslySetInnerHTML: { __html: 'x' } }, children: 'after' },
  ]);
  expect(shown()).toBe('before after');
});

describe('a press', () => {
  const dish = { id: 31, category_id: 3, image: '' };
  const reward = (id: number, loyalty_price: number, available = true) =>
    ({ id, visible: true, sites: [{ id: 1, available, loyalty_price }] }) as unknown as Promotion;

  beforeEach(() => {
    store.dispatch(saveMenu([{ id: 3, products: [dish] }] as unknown as Category[]));
    store.dispatch(setPromotions([reward(1, 400), reward(2, 401), reward(3, 0, false)]));
  });

  test.each<[string, Record<string, unknown>, string | undefined, object?]>([
    ['a dish', { onPress: 'route_to_product', product_id: '31', category_id: 3 }, 'customiseItem', { imageUri: null }],
    ['a dish that is gone', { onPress: 'route_to_product', product_id: 32, category_id: 3 }, undefined],
    ['past orders', { onPress: 'route_to_orderHistory' }, 'orderHistory'],
    ['a reward within reach', { onPress: 'route_to_promo', promo_id: '1' }, 'rewardModal'],
    ['a reward out of reach', { onPress: 'route_to_promo', promo_id: 2 }, 'rewardLockedModal'],
    ['a reward of other sites', { onPress: 'route_to_promo', promo_id: 3 }, undefined],
    ['anything else', { onPress: 'constructor' }, undefined],
  ])('opens %s', async (name, props, scene, opened = {}) => {
    show([touchable(name, props)]);
    await act(async () => fireEvent.click(screen.getByRole('button', { name })));
    expect(open.mock.calls.map(([key, params]) => [key, params ?? {}])).toMatchObject(scene ? [[scene, opened]] : []);
  });

  test('on a group opens its members, as its card does', async () => {
    const group = { ...dish, type: 'group' };
    store.dispatch(saveMenu([{ id: 3, products: [group] }] as unknown as Category[]));
    show([touchable('Drinks', { onPress: 'route_to_product', product_id: 31, category_id: 3 })]);
    await act(async () => fireEvent.click(screen.getByText('Drinks')));
    expect(open).not.toHaveBeenCalled();
    expect(store.getState().productGroupModal.selectedGroup).toBe(group);
  });

  test('does nothing where the data says so', () => {
    show([touchable('Order', { onPress: 'route_to_order', disabled: true, accessibilityLabel: 'Soon' })]);
    fireEvent.click(screen.getByRole('button', { name: 'Soon' }));
    expect(routeToOrder).not.toHaveBeenCalled();
  });

  test('on the button of a slide is one on what the carousel stands in', () => {
    const data = [{ title: 'The usual?', action_button: { label: 'Again' } }];
    const children = [{ type: 'HomeCarousel', props: { data } }];
    show([{ type: 'TouchableOpacity', props: { onPress: 'route_to_orderHistory' }, children }]);
    fireEvent.click(screen.getByText('Again'));
    expect(open).toHaveBeenCalledWith('orderHistory');
  });

  test('leads to the other tabs', () => {
    show([touchable('Order', { onPress: 'route_to_order' }), touchable('Rewards', { onPress: 'route_to_rewards' })]);
    fireEvent.click(screen.getByText('Order'));
    expect(routeToOrder).toHaveBeenCalledTimes(1);
    fireEvent.click(screen.getByText('Rewards'));
    expect(routeToRewards).toHaveBeenCalledTimes(1);
  });
});

test('a carousel offers the steps from the slide in view, and hides the others', async () => {
  const data = [{ title: 'One' }, { title: 'Two' }, { title: 'Three' }];
  show([{ type: 'HomeCarousel', props: { data, itemWidth: 300, testID: 'slides' } }]);
  const steps = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));
  expect(steps()).toEqual(['Next']);
  const slides = screen.getByTestId('slides');
  slides.scrollLeft = 300;
  fireEvent.scroll(slides);
  await waitFor(() => expect(steps()).toEqual(['Previous', 'Next']));
});
