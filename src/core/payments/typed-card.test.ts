/*
 * Pins how typed text is shown, how a field is judged while it is still being filled in, and how
 * the expiry is stored.
 */
import { type CardField, emptyCard, formatted, judge, storedExpiry } from './typed-card';

// The American Express number keeps 17 characters, two of them spaces, so its sixteenth digit is
// dropped.
test.each<[CardField, string, string]>([
  ['number', '42424', '4242 4'],
  ['number', '4242 ', '4242'],
  ['number', '4242-4242-4242-4242-99', '4242 4242 4242 4242'],
  ['number', '3782822463100059', '3782 822463 10005'],
  ['expiry', '1225', '12 / 25'],
  ['expiry', '12 / ', '12'],
  ['expiry', '4/2045', '04 / 2045'],
])('the %s "%s" shows as "%s"', (field, text, shown) => expect(formatted[field](text)).toBe(shown));

// "04 / 20" stays open because 20 can still grow into a year such as 2031. The number ending in
// 4241 fails its checksum with the field already full, so it is wrong, not open.
test.each<[CardField, object, string]>([
  ['number', { number: '4242 4242' }, 'open'],
  ['number', { number: '4242 4242 4242 4242' }, 'valid'],
  ['number', { number: '4242 4242 4242 4241' }, 'wrong'],
  ['expiry', { expiry: '1' }, 'open'],
  ['expiry', { expiry: '13' }, 'wrong'],
  ['expiry', { expiry: '04 / 20' }, 'open'],
  ['expiry', { expiry: '04 / 19' }, 'wrong'],
  ['code', { number: '3782', code: '123' }, 'open'],
  ['code', { code: '123' }, 'valid'],
])('the %s of %j is %s', (field, card, verdict) => expect(judge({ ...emptyCard, ...card }, field)).toBe(verdict));

test.each([
  ['04 / 31', '04'],
  ['12/2031', 12],
])('the expiry %s is stored with the month %j', (expiry, exp_month) =>
  expect(storedExpiry(expiry)).toEqual({ exp_month, exp_year: '2031' }),
);
