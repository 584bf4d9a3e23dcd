import { isBrandAddress } from './scanned-code';

test.each([
  ['https://links.tobbins.test/code?site_id=1', true],
  ['http://short.test/?link=https://links.tobbins.test/code', true],
  ['https://LINKS.tobbins.test/code', false],
  ['https://elsewhere.test/code', false],
  ['sms:1900123?body=links.tobbins.test', false],
  ['javascript:alert(1)//https://links.tobbins.test', false],
  ['Visit links.tobbins.test', false],
])('%s may be opened: %s', (text, expected) => {
  expect(isBrandAddress(text, 'links.tobbins.test')).toBe(expected);
});

test('a brand without links opens no code', () => {
  expect(isBrandAddress('https://elsewhere.test', '')).toBe(false);
});
