import { menuLists, siteLists, withLists } from './lists';

test.each([
  [
    'a required list, wherever it stands',
    [{ id: 1, sites: null, products: [{ id: 2, sites: [], modifiers: [{ id: 3, items: null, sites: [] }] }] }],
    menuLists,
    [{ id: 1, sites: [], products: [{ id: 2, sites: [], modifiers: [{ id: 3, items: [], sites: [] }] }] }],
  ],
  ['a list that may be missing', [{ id: 1, order_types: null, zones: null }], siteLists, [{ id: 1 }]],
  ['no reply at all', undefined, siteLists, undefined],
])('%s is read as its type says, where a brand has null', (_case, records, lists, expected) => {
  expect(withLists(records, lists)).toEqual(expected);
});
