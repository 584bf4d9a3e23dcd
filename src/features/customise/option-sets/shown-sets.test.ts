import { entryOf } from '@/core/customise/options';
import { idOf, item, set, usual } from '@/core/fixtures/dish';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { drawnOptions, inShownOrder, rowCount, selectionText, visibleSets, waitsForPrevious } from './shown-sets';

const names = (records: { name: string }[]) => records.map(({ name }) => name).join(' ');

test.each([
  [0, 3, 'Choose up to 3', '2 of 3 selected'],
  [2, 2, 'Choose 2', '2 of 2 selected'],
  [1, 3, 'Choose 1 to 3', 'Choose 1 to 3'],
  [1, 0, 'Choose 1', '1 of 1 selected'],
  [0, 0, 'Choose as many as you like', '2 selected'],
  [-1, -1, 'Choose as many as you like', '2 selected'],
  [-1, 3, 'Choose up to 3', '2 of 3 selected'],
])('a set of %i to %i reads "%s", and with two answers "%s"', (least, most, before, after) => {
  expect([0, 2].map((count) => selectionText(set('A', 'MULTIPLE', [least, most], []), count))).toEqual([before, after]);
});

test('a brand hides sets by id and by word', () => {
  store.dispatch(updateTheme({ config: { menu: { hidden_modifier_ids: [idOf('Bun')], hidden_keywords: ['Sauce'] } } }));
  expect(names(visibleSets(['Bun', 'Extra SAUCES', 'Salad'].map((name) => set(name, 'SINGLE', [0, 1], []))))).toBe(
    'Salad',
  );
});

test.each([
  [false, 'c a b'],
  [true, 'b c a'],
])('what a line holds leads its set, behind the default where that is sorted first: %s', (sort_by_default, order) => {
  store.dispatch(updateTheme({ config: { product: { sort_by_default } } }));
  const one = set('A', 'MULTIPLE', [0, 0], [item('a'), item('b', 0, usual), item('c')]);
  expect(names(inShownOrder(one, [entryOf(one, one.items[2])]).items)).toBe(order);
});

test('a required set waits for the required one before it', () => {
  const sets = [1, 1, 0, 1].map((least, at) => set(`Set ${at}`, 'MULTIPLE', [least, 2], [item('a')]));
  expect(sets.map((_, at) => waitsForPrevious(sets, at, []))).toEqual([false, true, false, false]);
  expect(waitsForPrevious(sets, 1, [entryOf(sets[0], item('a'))])).toBe(false);
});

test('every option is drawn in the end, whatever stands closed or empty before it', () => {
  const sets = [0, 2, 0, 3].map((count, at) =>
    set(
      `Set ${at}`,
      'MULTIPLE',
      [0, 0],
      Array.from({ length: count }, (_, position) => item(`${at}-${position}`)),
    ),
  );
  const drawn = (rows: number, ...closed: number[]) => drawnOptions(sets, rows, (at) => closed.includes(at));
  expect(drawn(5)).toEqual([0, 2, 0, null]);
  expect(drawn(5, 1)).toEqual([0, 2, 0, 1]);
  for (const closed of [[], [0, 2], [0, 1, 2, 3]]) expect(drawn(rowCount(sets), ...closed)).toEqual([0, 2, 0, 3]);
});
