import { setTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { formatPrice, priceText } from './price-text';

const withConfig = (config: Record<string, unknown>) => store.dispatch(setTheme({ config }));

test.each<[Record<string, unknown>, number | string, string]>([
  [{}, 12.5, '$12.50'],
  [{}, '7', '$7.00'],
  [{}, -3, '-$3.00'],
  [{}, -0.001, '$0.00'],
  [{}, 1.005, '$1.01'],
  [{}, '', '$0.00'],
  [{ currency_symbol: '€' }, 1, '€1.00'],
  [{ currency_symbol: '' }, 1, '$1.00'],
  [{ currency_symbol: '€', hide_currency_symbol: true }, 1, '1.00'],
  [{ remove_trailing_zeros: true }, 12.5, '$12.5'],
  [{ remove_trailing_zeros: true }, 100, '$100'],
])('with %j, %s is shown as %s', (config, amount, expected) => {
  withConfig(config);
  expect(priceText(amount)).toBe(expected);
});

test('only the zeros at the end of a fraction are removed', () => {
  const values = ['12.00', '12.50', '100.00', '10.05', '0.00', '10', 100];
  withConfig({ remove_trailing_zeros: true });
  expect(values.map((value) => formatPrice(value))).toEqual(['12', '12.5', '100', '10.05', '0', '10', '100']);
  withConfig({});
  expect(values.map((value) => formatPrice(value, '$'))).toEqual(values.map((value) => `$${value}`));
});
