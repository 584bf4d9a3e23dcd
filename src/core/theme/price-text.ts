import { type Amount, readAmount, roundToCents } from '@/core/model/money';
import ThemeMethods from '.';

export const currencySymbol = () =>
  ThemeMethods.getConfig('hide_currency_symbol') ? '' : String(ThemeMethods.getConfig('currency_symbol') || '$');

/** The value as text after the prefix, without the zeros at the end of its fraction where the brand wants none. */
export function formatPrice(value: Amount, prefix = ''): string {
  const text = String(value);
  const shortened =
    ThemeMethods.getConfig('remove_trailing_zeros') && text.includes('.') ? text.replace(/\.?0*$/, '') : text;
  return `${prefix}${shortened}`;
}

/** An amount as every screen shows it: $12.50, and -$3.00 below zero. */
export function priceText(amount: Amount): string {
  const value = roundToCents(readAmount(amount));
  return `${value < 0 ? '-' : ''}${formatPrice(Math.abs(value).toFixed(2), currencySymbol())}`;
}
