import { besideDialCode, diallingAt, readNumber, searchCountries } from './phone-number';

test.each([
  ['AU', '0412 345 678', { local: '0412345678', international: '+61412345678' }],
  ['AU', '412345678', { local: '0412345678', international: '+61412345678' }],
  ['', '+61 (412) 345 678', { local: '0412345678', international: '+61412345678' }],
  ['AU', '+64 21 123 4567', { local: '+64211234567', international: '+64211234567' }],
  ['us', '(415) 555 2671', { local: '4155552671', international: '+14155552671' }],
  ['AU', '0412', null],
  ['XX', '0412345678', null],
])('at a site in %j, %j is %j', (country, typed, number) => {
  const dialling = diallingAt({ country });
  expect(readNumber(besideDialCode(typed, dialling), dialling)).toEqual(number);
});

test.each([
  ['new z', ['🇳🇿']],
  ['+64', ['🇳🇿']],
  ['curacao', ['🇨🇼']],
  ['atlantis', []],
])('the search for %j finds %j', (text, flags) => {
  expect(searchCountries(text).map(({ flag }) => flag)).toEqual(flags);
});
