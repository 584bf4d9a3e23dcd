import type { Site } from '@/core/model/site';
import { listedSites } from './finding';

const pickup = { id: 1, type: 'pickup' };
const delivery = { id: 2, type: 'delivery' };
const sites = [
  { id: 1, name: 'North', city: 'Townsville', order_types: [pickup, delivery] },
  { id: 2, name: 'West', address: '1 Melville Rd', order_types: [pickup] },
  { id: 3, name: 'South', order_types: [delivery] },
  { id: 4, name: 'East' },
] as unknown as Site[];

test.each<[string, object, string[]]>([
  ['all', {}, ['Current Store: West', 'Other Stores: North', 'South', 'East']],
  ['those that offer a type', { filter: delivery }, ['Other Stores: North', 'South']],
  ['those that deliver there', { delivering: [sites[2]] }, ['Current Store: West', 'Other Stores: South']],
  ['what a search finds', { searchText: 'VILLE' }, ['Search Results: North', 'West']],
  ['what search and filter leave', { searchText: 'west', filter: delivery }, []],
])('the list shows %s', (_case, narrowing, expected) => {
  const rows = listedSites(sites, { current: sites[1], searchText: '', filter: null, delivering: [], ...narrowing });
  expect(rows.map(({ caption, site }) => (caption ? `${caption}: ${site.name}` : site.name))).toEqual(expected);
});
