import type { SavedAddress } from '@/core/model/address';
import { addressLines, completedAddress, editedAddress } from './addresses';

const typed = (unit: string) => ({ unit, notes: ' Ring twice ', name: ' Home ' });

test.each([
  ['12 High St', '', ' 5 ', '5/12 High St'],
  ['12 High St', '', '  ', '12 High St'],
  ['5/12 High St', '5', '5', '5/12 High St'],
  ['5/12 High St', '5', '7', '7/12 High St'],
  ['5/12 High St', '5', '', '12 High St'],
  ['5/12 High St', '5', '$&', '$&/12 High St'],
  ['12 High St #5', '5', '5', '12 High St #5'],
  ['12 High St #5', '5', '7', '7/12 High St'],
  ['Shop 3, 12 High St', '3', '3', 'Shop 3, 12 High St'],
])('the search finds %j with the unit %j, the customer types %j', (street, own, unit, expected) => {
  const addressComponents = [{ long_name: own || '12', types: [own ? 'subpremise' : 'street_number'] }];
  const found = { shortAddress: street, address: `${street}, Riverton`, addressComponents };
  expect(completedAddress(found, typed(unit))).toMatchObject({
    shortAddress: expected,
    address: `${expected}, Riverton`,
    subpremise: unit.trim(),
    name: 'Home',
  });
});

test.each([
  ['5/12 High St', '5', '7 ', '7/12 High St'],
  ['5/12 High St', '5', '', '12 High St'],
  ['1/2 Moon Rd', '', '', '1/2 Moon Rd'],
  ['12 High St #5', '5', '5', '12 High St #5'],
  ['12 High St #5', '5', '', '12 High St'],
  ['4/Cra. 7 #45-12', '4', '6', '6/Cra. 7 #45-12'],
  ['5/12 High St', '5', 'Apt #5', 'Apt #5/12 High St'],
])('%j, saved with the unit %j, is edited to %j', (street, subpremise, unit, expected) => {
  const saved = { id: 1, address: `${street}, Riverton`, short_address: street, subpremise } as SavedAddress;
  expect(editedAddress(saved, typed(unit))).toEqual({
    id: 1,
    address: `${expected}, Riverton`,
    short_address: expected,
    subpremise: unit.trim(),
    name: 'Home',
    notes: 'Ring twice',
  });
  expect(editedAddress({ ...saved, short_address: '' }, typed(unit)).short_address).toBe(`${expected}, Riverton`);
});

test('an address is shown by its nickname, or by its street above the rest', () => {
  const address = { shortAddress: '12 High St', address: '12 High St, Riverton' };
  expect(addressLines(address)).toEqual({ title: '12 High St', detail: 'Riverton' });
  expect(addressLines({ ...address, name: 'Home' })).toEqual({ title: 'Home', detail: '12 High St, Riverton' });
});
