import { device } from '@/platform/device';
import { besideDialCode, contactNumber, diallingAt, readNumber, searchCountries } from './phone-number';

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
  // A landline gets no text message.
  ['AU', 'AU', '02 5550 0142', null],
  // Each extension would make another customer of the same phone.
  ['AU', 'AU', '0412345678 x1', null],
  ['XX', 'XX', '0412345678', null],
])('at a store in %j, beside the dial code of %j, %j is stored as one of %j', (store, country, typed, forms) => {
  const dialling = diallingAt({ country });
  const number = readNumber(besideDialCode(typed, dialling), dialling, diallingAt({ country: store }));
  expect(number && [number.stored, ...number.alsoStored]).toEqual(forms);
});

const australian = diallingAt({ country: 'AU' });

test.each([
  // In New Zealand nobody else can have these digits, in Belgium somebody may.
  [
    ['AU', 'NZ'],
    ['0412345678', '412345678'],
  ],
  [['AU', 'NZ', 'BE'], []],
  // There it may be a landline, in somebody else's record.
  [['AU', 'NZ', 'FR'], []],
  [['NZ'], []],
])('a brand with stores in %j looks an Australian up at its store abroad also as %j', (stores, forms) => {
  const number = readNumber(
    '0412 345 678',
    australian,
    diallingAt({ country: 'NZ' }),
    stores.map((country) => diallingAt({ country })),
  );
  expect(number?.alsoStored).toEqual(forms);
});

test.each([
  ['US', '(312) 555-0199', '3125550199'],
  ['US', '+1 312-555-0199', '3125550199'],
  ['US', '+33 6 12 34 56 78', '+33612345678'],
  ['GB', '07911 123456', '07911123456'],
  ['GB', '07700 900123', '07700900123'],
  ['FR', '06 12 34 56 78', '0612345678'],
  ['FR', '06 12 34 56', null],
  ['AU', '+61 491 570 156', '0491570156'],
  // Not in the list of those in use, as many new ones.
  ['AU', '0441 570 156', '0441570156'],
  ['US', '(503) 555-019', null],
  ['AU', '0612 345 678', null],
  ['AU', '049157015', null],
  ['AU', '', null],
])('at a store in %s, the contact number %j is held as %j', (country, typed, held) => {
  expect(contactNumber(typed, diallingAt({ country }))).toBe(held);
});

test('a visitor’s device fills in their number as it is dialled at home', () => {
  device.country = 'AU';
  expect(contactNumber('0412 345 678', diallingAt({ country: 'US' }))).toBe('+61412345678');
});

test.each([
  ['new z', ['🇳🇿']],
  ['+64', ['🇳🇿']],
  ['curacao', ['🇨🇼']],
  ['atlantis', []],
])('the search for %j finds %j', (text, flags) => {
  expect(searchCountries(text).map(({ flag }) => flag)).toEqual(flags);
});
