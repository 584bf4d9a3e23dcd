import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { canSave, imposedChange, type SetupDraft, visibleTypes } from './draft';

const pickup: OrderType = { id: 1, type: 'pickup', name: 'Pickup' };
const delivery: OrderType = { id: 2, type: 'other', based_on: 'delivery', name: 'Delivery' };
const table = { id: 'table', name: 'Table', type: 'data_source' };
const dineIn: OrderType = { id: 3, type: 'pickup', name: 'Dine in', collect_data: true, data: [table] };

const square = [
  { lat: 0, lng: 0 },
  { lat: 0, lng: 2 },
  { lat: 2, lng: 2 },
  { lat: 2, lng: 0 },
];
const offering = (...order_types: OrderType[]) =>
  ({ id: 6, name: 'Newtown', order_types, zones: [{ coordinates: square }] }) as Site;
const newtown = offering(dineIn, delivery);

const draft = (change: Partial<SetupDraft>): SetupDraft => ({
  chosenType: pickup,
  openingType: pickup,
  openingSite: offering(pickup),
  address: null,
  orderTypeData: {},
  ...change,
});

test.each<[string, Partial<SetupDraft>, boolean]>([
  ["a type that the site doesn't offer", {}, false],
  ['a delivery without an address', { chosenType: delivery }, false],
  ['a delivery beyond the zones', { chosenType: delivery, address: { coords: { lat: 3, lng: 1 } } }, false],
  ['a delivery into a zone', { chosenType: delivery, address: { coords: { lat: 1, lng: 1 } } }, true],
  ['a meal without a table', { chosenType: dineIn }, false],
  ['a meal at a table', { chosenType: dineIn, orderTypeData: { 3: [{ ...table, valid: true, value: '12' }] } }, true],
])('whether %s can be saved', (_case, change, expected) => {
  expect(canSave(draft(change), newtown)).toBe(expected);
});

test("a site forces its first type only where it has neither the order's nor the chosen one", () => {
  expect(imposedChange(newtown, draft({}))).toEqual({
    imposedType: dineIn,
    title: 'Pickup Unavailable',
    body: 'Your order type has been changed to Dine in as Pickup is unavailable at our Newtown store.',
  });
  expect(imposedChange(newtown, draft({ chosenType: delivery }))).toBeNull();
  expect(imposedChange(newtown, draft({ openingType: dineIn }))).toBeNull();
});

describe('the types on offer', () => {
  const hidden = { ...dineIn, only_visible_when_selected: true };
  const alone = { ...hidden, hide_others_when_selected: true };
  test.each<[string, OrderType, object, number[]]>([
    ['leave out a hidden one', pickup, {}, [1, 2]],
    ["show a hidden one that is the order's", hidden, {}, [1, 2, 3]],
    ['show a hidden one after a scanned code', pickup, { fromQrLanding: true }, [1, 2, 3]],
    ['are only the one that hides the others', alone, {}, [3]],
    ['are all again for a new order', alone, { everyType: true }, [1, 2, 3]],
  ])('%s', (_case, context, how, ids) => {
    const types = visibleTypes([pickup, delivery, hidden], context, {
      everyType: false,
      fromQrLanding: false,
      ...how,
    });
    expect(types.map(({ id }) => id)).toEqual(ids);
  });
});
