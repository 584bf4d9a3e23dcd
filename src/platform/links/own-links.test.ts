/** @jest-environment node */
import type { Links } from './contract';
import { brandAddress, isQrOrderLink, keepingOwnLinks } from './own-links';

jest.mock('@/platform/settings', () => ({ settings: { LINK_HOST: 'links.tobbins.test' } }));

const host = 'links.tobbins.test';

test.each([
  ['https://links.tobbins.test/code?a=b', true],
  ['https://au.links.tobbins.test/code/7', true],
  ['https://Links.Tobbins.test/code', true],
  ['https://links.tobbins.test/menu?next=/code', false],
  ['https://evil.test/links.tobbins.test/code', false],
  ['https://evillinks.tobbins.test/code', false],
  ['https://links.tobbins.test@evil.test/code', false],
  ['not a link', false],
])('%s is an order link: %s', (url, expected) => {
  expect(isQrOrderLink(url, host)).toBe(expected);
});

test.each([
  ['https://links.tobbins.test/short', true],
  ['https://elsewhere.test/?x=links.tobbins.test', false],
  ['https://elsewhere.test\\@links.tobbins.test/', false],
  ['sms:1900123?body=links.tobbins.test', false],
  ['javascript://links.tobbins.test/%0Aalert(1)', false],
  ['Visit links.tobbins.test', false],
])('%s is an address of the brand: %s', (text, expected) => {
  expect(brandAddress(text, host) !== null).toBe(expected);
});

test('a brand without order links takes none', () => {
  expect(isQrOrderLink('https://links.tobbins.test/code', '')).toBe(false);
});

test('an order link that the app opens stays in the app; any other address goes to the device', async () => {
  const device = { open: jest.fn(), onLink: () => () => {} };
  const links = keepingOwnLinks(device as unknown as Links);
  const [listener, gone] = [jest.fn(), jest.fn()];
  links.onLink(listener);
  links.onLink(gone)();
  await links.open(`https://${host}/code?a=b`);
  await links.open(`https://${host}/short`);
  expect(listener.mock.calls).toEqual([[{ url: `https://${host}/code?a=b` }]]);
  expect(gone).not.toHaveBeenCalled();
  expect(device.open.mock.calls).toEqual([[`https://${host}/short`]]);
});
