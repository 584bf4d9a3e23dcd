/** @jest-environment node */
import type { Site } from '@/core/model/site';
import { landingOf, readEntries, readQrOrderLink } from './qr-order-link';

const host = 'links.tobbins.test';

const address = (query: string) => `https://${host}/code?${query}`;
const rest = 'site_id=7&order_type_id=3&data=5-12&description=Hi';

test.each([
  ['ordinary escapes are decoded', `${rest}&image=caf%C3%A9`, { image: 'café' }],
  ['reserved ones stay as they are written', `${rest}&image=a%26b%2Bc`, { image: 'a%26b%2Bc' }],
  ['the last of a repeated key counts', `${rest}&site_id=8`, { site_id: '8' }],
  ['a second question mark ends the query', `${rest}?site_id=9`, { site_id: '7', description: 'Hi' }],
])('%s', (_case, query, expected) => {
  expect(readQrOrderLink(address(query))).toMatchObject(expected);
});

test.each([
  ['no query', `https://${host}/code`],
  ['a malformed escape', address(`${rest}&image=%E0%A4%A`)],
  ['a key without a value', address(`${rest}&image`)],
  ['a literal = in a value', address(`${rest}&image=a=b`)],
  ['no description', address('site_id=7&order_type_id=3&data=5-12')],
  ['no data', address('site_id=7&order_type_id=3&description=Hi')],
])("a link with %s can't be read", (_case, url) => {
  expect(() => readQrOrderLink(url)).toThrow();
});

test.each([
  [
    '5-12,6-yes',
    [
      { id: '5', value: '12' },
      { id: '6', value: 'yes' },
    ],
  ],
  ['5-12-b', [{ id: '5', value: '12' }]],
  ['5-12,6', []],
])('the answers %s', (data, entries) => {
  expect(readEntries(data)).toEqual(entries);
});

const sites = [
  {
    id: 7,
    order_types: [
      { id: 3, type: 'other', data: [{ id: 5, name: 'Table', type: 'text' }] },
      { id: 4, type: 'pickup', data: [] },
      { id: 6, type: 'pickup' },
    ],
  },
] as Partial<Site>[] as Site[];
const land = (query: string) => landingOf(readQrOrderLink(address(query)), sites);

test('an accepted link opens its landing with all of its answers', () => {
  expect(land('site_id=7&order_type_id=3&data=5-12,99-x&description=Table+12+%2B1')).toEqual({
    image: '',
    description: 'Table 12 %2B1',
    site_id: '7',
    orderTypeId: '3',
    data: [
      { id: '5', value: '12' },
      { id: '99', value: 'x' },
    ],
  });
});

test.each([
  ['an unknown site', 'site_id=8&order_type_id=3&data=5-12&description='],
  ["a type that the site doesn't offer", 'site_id=7&order_type_id=9&data=5-12&description='],
  ['answers to nothing that is asked', 'site_id=7&order_type_id=3&data=99-x&description='],
  ['an answer without a value beside good ones', 'site_id=7&order_type_id=3&data=5-12,6&description='],
  ['a type that asks for nothing', 'site_id=7&order_type_id=4&data=5-12&description='],
])('a link with %s is not taken', (_case, query) => {
  expect(land(query)).toBeNull();
});

test('a type without a list of inputs makes the link unreadable', () => {
  expect(() => land('site_id=7&order_type_id=6&data=5-12&description=')).toThrow();
});
