import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { Product } from '@/core/model/menu';
import { navigation } from '@/core/navigation';
import { saveMenu, setSelectedStore, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { SheetProps } from '@/ui/sheet';
import { ProductGroupModal } from './product-group-modal';

jest.mock('@/ui/sheet', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  const Sheet = ({ ref, children, onClosed, label }: SheetProps) => {
    useImperativeHandle(ref, () => ({ close: () => onClosed?.(), closing: false }));
    return <section aria-label={label}>{children}</section>;
  };
  return { Sheet: Object.assign(Sheet, { Body: ({ children }: SheetProps) => children }) };
});

const sites = [{ id: 3, available: true, price: 5 }];
const variations = [1, 2].map((id) => ({ id, name: '', sites }));
const cola: Product = { id: 2, name: 'Cola', category_id: 1, sites, variations };
const drinks: Product = { id: 1, name: 'Drinks', category_id: 1, type: 'group', products: ['2'], sites };
const open = jest.fn();

beforeEach(() => {
  jest.spyOn(navigation, 'open').mockImplementation(open);
  store.dispatch(updateTheme({ config: { menu: { show_from_text: true } } }));
  store.dispatch(setSelectedStore(3));
  store.dispatch(saveMenu([{ id: 1, name: 'Cold', sites, products: [cola, drinks] }]));
});

test('a choice goes on with the terms and closes the sheet', () => {
  const terms = { promotion_id: 9, promotion_price: 4, hideQuantity: true };
  const close = jest.fn();
  render(
    <Provider store={store}>
      <ProductGroupModal group={drinks} data={{ ...terms, products: [] }} close={close} />
    </Provider>,
  );
  fireEvent.click(screen.getByRole('button', { name: /From \$5\.00/ }));
  expect(open).toHaveBeenCalledWith(
    'customiseItem',
    expect.objectContaining({ ...terms, product: { ...cola, type: 'promotional_product' } }),
  );
  expect(close).toHaveBeenCalledTimes(1);
});
