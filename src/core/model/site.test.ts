/*
 * Pins that an empty or missing part of a site's record takes its separator along with it.
 */
import { fullAddress, nameAndCity, type Site } from './site';

test('an address is written without the parts that a brand leaves out', () => {
  const site = { name: 'Crown Street', address: '412 Crown Street', state: 'NSW', postcode: '' } as Site;
  expect([fullAddress(site), nameAndCity(site)]).toEqual(['412 Crown Street, NSW', 'Crown Street']);
});
