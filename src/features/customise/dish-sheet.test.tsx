import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import { getItemsTotal } from '@/core/cart/cart-total';
import { dishAt } from '@/core/customise/dish';
import { halfHalfEntry } from '@/core/customise/half-half';
import { lineOf, type Marks } from '@/core/customise/line';
import { at, burger, burgerDish, idOf, item, product, set, site, tapped, told } from '@/core/fixtures/dish';
import type { CartLine } from '@/core/model/cart';
import { groupCart } from '@/core/model/cart-rows';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { SceneParams } from '@/core/navigation/scenes';
import * as actions from '@/core/state/actions';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import type { SheetProps } from '@/ui/sheet';
import { CustomiseItem, HalfHalfModal, UpdateItem } from '.';

jest.mock('@/platform/crypto', () => ({ randomId: () => String(Math.random()) }));
jest.mock('@/ui/sheet', () => {
  const { useImperativeHandle, useRef } = jest.requireActual('react');
  const Sheet = ({ ref, children, onClosed, onDraggedShut, label }: SheetProps) => {
    const handle = useRef({
      closing: false,
      close(afterwards = onClosed) {
        this.closing = true;
        afterwards?.();
      },
    });
    useImperativeHandle(ref, () => handle.current);
    return (
      <section>
        <button type="button" aria-label={`Leave ${label}`} onClick={() => handle.current.close()} />
        <button type="button" aria-label={`Drag ${label} shut`} onClick={onDraggedShut} />
        {children}
      </section>
    );
  };
  return {
    Sheet: Object.assign(Sheet, { Body: ({ children }: SheetProps) => children }),
    ModalCloseButton: () => null,
  };
});

const bowl = product('Bowl', [
  // It has no maximum, and so can be left out; the next one is folded until it is answered.
  set('Nuts', 'MULTIPLE', [1, 0], [item('Almonds')]),
  set('Greens', 'MULTIPLE', [1, 2], [item('Kale'), item('Chard', 1)]),
]);
const close = jest.fn();
const cart = () => store.getState().orderItems;
const optionsOf = ([, ...options]: CartLine) => told(options);
const wait = (time = 1000) => act(() => jest.advanceTimersByTimeAsync(time));
const press = (name: string | RegExp, role = 'button') => fireEvent.click(screen.getByRole(role, { name }));
const isOffered = (name: string | RegExp) => screen.queryByRole('button', { name }) !== null;

async function show(scene: React.ReactNode) {
  render(<Provider store={store}>{scene}</Provider>);
  await wait();
}
const add = (offer: Partial<SceneParams<'customiseItem'>> = {}) =>
  show(<CustomiseItem product={burger} {...offer} close={close} />);
const edit = (row: number) => show(<UpdateItem line={groupCart(cart())[row]} row={row} close={close} />);
const burgerLine = (taps: string[], marks?: Marks) =>
  lineOf(burgerDish, { variation: burgerDish.variations[0], options: tapped(burgerDish, taps) }, {}, marks);

beforeEach(() => {
  jest.useFakeTimers();
  jest.restoreAllMocks();
  close.mockClear();
  store.dispatch(actions.updateTheme({ config: {} }));
  store.dispatch(actions.setCompany({ id: 1 } as Company));
  store.dispatch(actions.setSites([site]));
  store.dispatch(actions.setSelectedStore(1));
  store.dispatch(actions.saveMenu([{ id: 1, name: 'Mains', sites: at(), products: [burger, bowl] }]));
  store.dispatch(actions.clearOrderItems());
  store.dispatch(actions.updateKioskData({ enabled: false }));
  store.dispatch(actions.setUser(false));
});

const soldOut = { sites: at(0, { in_stock: false }) };

test('what sold out after it was chosen can be unticked', async () => {
  const salad = (more = {}) =>
    product('Salad', [set('Greens', 'MULTIPLE', [0, 2], [item('Kale', 0, more), item('Chard')])]);
  const [variation] = salad().variations ?? [];
  store.dispatch(actions.saveMenu([{ id: 1, name: 'Mains', sites: at(), products: [salad(soldOut)] }]));
  const dish = dishAt(salad(), 1);
  store.dispatch(actions.updateOrderItems(lineOf(dish, { variation, options: tapped(dish, ['Kale'], []) }, {})));
  await edit(0);
  press(/Kale/, 'checkbox');
  expect(screen.getByRole('checkbox', { name: /Kale/ }).getAttribute('aria-disabled')).toBe('true');
  press(/Apply changes/);
  await wait();
  expect(cart().map(optionsOf)).toEqual(['']);
});

test('a dish whose hidden choice is sold out is not on offer', async () => {
  const cup = set('Cup', 'SINGLE', [1, 1], [item('Paper', 0, soldOut), item('Glass')]);
  store.dispatch(actions.updateTheme({ config: { menu: { hidden_keywords: ['Cup'] } } }));
  await add({ product: product('Tea', [cup]) });
  expect(screen.getByRole('button', { name: /Not Available/ })).toBeTruthy();
});

test('the price follows every tap, and each unit becomes a line at that price', async () => {
  const log = jest.spyOn(analytics, 'log');
  await add();
  press(/Large/, 'radio');
  press(/Bacon/, 'checkbox');
  press('Decrease Cheese');
  fireEvent.click(screen.getAllByRole('button', { name: 'Increase quantity' })[0]);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: ' no salt ' } });
  press('Add 2 to order, $34.80');
  await wait();
  expect(cart().map(optionsOf)).toEqual(['Egg Bacon -Cheese', 'Egg Bacon -Cheese']);
  expect(cart()[0][0]).toMatchObject({ notes: 'no salt', selectedVariation: idOf('Large') });
  expect(getItemsTotal(cart(), 1)).toBeCloseTo(34.8);
  expect(log.mock.calls.map(([event]) => event)).toEqual(['view_item', 'add_to_cart']);
});

test('"Add" leads to the set that needs an answer, and adds nothing until it has one', async () => {
  await add({ product: bowl });
  press(/Add to order/);
  await wait();
  expect([screen.getByRole('alert').textContent, cart()]).toEqual(['Choose 1 to 2', []]);
  press(/Kale/, 'checkbox');
  expect(screen.queryByRole('alert')).toBeNull();
  press(/Add to order/);
  await wait();
  expect(cart().map(optionsOf)).toEqual(['Kale']);
});

test.each([
  ['Not Available', { product: { ...bowl, sites: at(0, { in_stock: false }) } }],
  ['Not Available', { halfOn: 'Family' }],
  ['Insufficient points', { notEnoughPoints: true, loyaltyPointsUsed: 300 }],
])('a dish that can’t be had says "%s"', async (title, offer) => {
  await add(offer);
  expect(screen.getByRole('button', { name: new RegExp(title) }).getAttribute('aria-disabled')).toBe('true');
});

test('a dish whose usual size is sold out opens on one that can be had', async () => {
  const [small, large] = burger.variations ?? [];
  const gone = { ...small, on_by_default: true, sites: at(10, { in_stock: false }) };
  await add({ product: { ...burger, variations: [gone, large] } });
  expect(isOffered('Add to order, $15.00')).toBe(true);
});

test('an option whose own choice the brand hides is not on offer', async () => {
  store.dispatch(actions.updateTheme({ config: { menu: { hidden_keywords: ['Cup'] } } }));
  await add();
  const rye = screen.getByRole('radio', { name: /Rye.*Not Available/ });
  expect(rye.getAttribute('aria-disabled')).toBe('true');
  press(/Wrap/, 'radio');
  press(/White/, 'radio');
  press(/Add to order/);
  await wait();
  expect(cart().map(optionsOf)).toEqual(['Egg']);
});

test('a half shows what its options add to the price, and can be given back for another', async () => {
  await add({ halfOn: 'Small' });
  press(/Ham \(\$0.75\)/, 'checkbox');
  expect(isOffered('Add half, $6.25')).toBe(true);
  cleanup();
  await show(<UpdateItem line={burgerLine([])} halfOn="Small" close={close} />);
  press('Choose another half');
  expect(close.mock.calls).toEqual([['remove']]);
});

test.each([
  ['confirmed', ['Jumbo'], 'Confirm Selection', 'Egg Rye -White Jumbo'],
  ['left', ['Jumbo'], 'Leave Rye', 'Egg'],
  ['dragged shut once answered', ['Jumbo'], 'Drag Rye shut', 'Egg Rye -White Jumbo'],
  ['dragged shut unanswered', [], 'Drag Rye shut', 'Egg'],
])('a swap whose own sheet is %s', async (_, answers, way, options) => {
  await add();
  press(/Rye/, 'radio');
  for (const answer of answers) press(new RegExp(answer), 'radio');
  press(way);
  press(/Add to order/);
  await wait();
  expect(cart().map(optionsOf)).toEqual([options]);
});

test('a kiosk hands out a reward once', async () => {
  store.dispatch(actions.updateKioskData({ enabled: true }));
  await add({ hideQuantity: true });
  expect(isOffered('Increase quantity')).toBe(false);
});

test('an edit replaces its own row, although the cart changed beneath the sheet', async () => {
  const [ham, wrap] = [burgerLine(['Ham']), burgerLine(['Egg', 'Wrap'])];
  store.dispatch(actions.filterOrderItems([ham, wrap, wrap]));
  await edit(1);
  act(() => store.dispatch(actions.filterOrderItems([wrap, wrap, ham])));
  press(/Bacon/, 'checkbox');
  press('Apply changes, $24.40');
  await wait();
  expect(cart().map(optionsOf)).toEqual(['Wrap -White Bacon', 'Wrap -White Bacon', 'Egg Ham']);
});

test('a free item stays one, and stays free', async () => {
  const marks = { type: 'promotional_product', promotion_id: 4, promotion_price: 0, charge: false };
  store.dispatch(actions.filterOrderItems([burgerLine(['Egg'], marks)]));
  await edit(0);
  expect(isOffered('Increase quantity')).toBe(false);
  // Without a price.
  press('Large', 'radio');
  press('Apply changes');
  await wait();
  expect(cart()).toMatchObject([[{ ...marks, selectedVariation: idOf('Large'), orderItemEdited: true }]]);
});

test('the heart goes back where the backend refused it', async () => {
  store.dispatch(actions.setUser({ id: 5 } as Customer));
  const fetchCatalog = jest.spyOn(api, 'fetchCatalog').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'addFavourite').mockResolvedValue('SUCCESS');
  jest.spyOn(api, 'removeFavourite').mockResolvedValue('REQUEST_FAILED');
  await add();
  const isOn = () => screen.getByRole('switch', { name: 'Favourite' }).getAttribute('aria-checked');
  press('Favourite', 'switch');
  press('Favourite', 'switch');
  expect(isOn()).toBe('false');
  await wait();
  expect([isOn(), fetchCatalog.mock.calls.length]).toEqual(['true', 1]);
});

describe('a half & half in the cart', () => {
  const dish = dishAt(bowl, 1);
  const half = lineOf(dish, { variation: dish.variations[0], options: tapped(dish, ['Chard']) }, { half: true });
  const line: CartLine = [halfHalfEntry({ site, products: [bowl], subcategories: null }, [half, half])];
  const open = () => {
    store.dispatch(actions.filterOrderItems([burgerLine([]), burgerLine([]), line]));
    return show(<HalfHalfModal products={[bowl]} opened={{ line, row: 1 }} close={close} />);
  };

  test('is written back in its place, at the price of its new base', async () => {
    await open();
    press(/Large/, 'radio');
    press('Apply changes, $15.00');
    await wait();
    expect(cart().map(([{ name }]) => name)).toEqual(['Burger', 'Burger', 'Half Half - Large']);
  });

  test('is given up once', async () => {
    await open();
    press('Remove from cart');
    press(/Apply changes/);
    await wait();
    expect([close.mock.calls, cart()[2]]).toEqual([[['remove']], line]);
  });
});
