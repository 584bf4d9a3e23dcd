import { besideDialCode, diallingAt, readNumber, searchCountries } from './phone-number';

test.each([
  ['AU', 'AU', '0412 345 678', ['0412345678', '412345678', '+61412345678']],
  ['AU', 'AU', '412345678', ['0412345678', '412345678', '+61412345678']],
  ['', '', '+61 (412) 345 678', ['0412345678', '412345678', '+61412345678']],
  // Once it was stored as it was typed.
  ['AU', 'AU', '0412-345-678', ['0412345678', '412345678', '+61412345678', '0412-345-678']],
  ['us', 'us', '(415) 555 2671', ['4155552671', '+14155552671']],
  // The same digits may be somebody else's here.
  ['AU', 'BE', '0470 12 34 56', ['+32470123456']],
  ['AU', 'AU', '+32 470 12 34 56', ['+32470123456']],
  ['BE', 'AU', '0412345678', ['+61412345678']],
  ['AU', 'AU', '0412', null],
  // Each extension would make another customer of the same phone.
  ['AU', 'AU', '0412345678 x1', null],
  ['XX', 'XX', '0412345678', null],
])('at a store in %j, beside the dial code of %j, %j is stored as one of %j', (store, country, typed, forms) => {
  const dialling = diallingAt({ country });
  const number = readNumber(besideDialCode(typed, dialling), dialling, diallingAt({ country: store }));
  expect(number && [number.stored, ...number.alsoStored]).toEqual(forms);
});

test.each([
  ['new z', ['🇳🇿']],
  ['+64', ['🇳🇿']],
  ['curacao', ['🇨🇼']],
  ['atlantis', []],
])('the search for %j finds %j', (text, flags) => {
  expect(searchCountries(text).map(({ flag }) => flag)).toEqual(flags);
});
