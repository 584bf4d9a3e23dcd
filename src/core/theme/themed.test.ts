import { setTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { configured, isExactlyTrue, isNotFalse, isTruthy, themed } from '.';

test('the three rules by which switches are read', () => {
  store.dispatch(setTheme({ config: { on: true, off: false, yes: 'yes', zero: 0 } }));
  const answers = (rule: (path: string) => boolean) => ['on', 'off', 'yes', 'zero', 'missing'].map(rule);
  expect(answers(isExactlyTrue)).toEqual([true, false, false, false, false]);
  expect(answers(isNotFalse)).toEqual([true, false, true, true, true]);
  expect(answers(isTruthy)).toEqual([true, false, true, false, false]);
  expect([configured('zero', 5), configured('missing', 5)]).toEqual([0, 5]);
});

test('where a list belongs, anything else counts as missing', () => {
  store.dispatch(setTheme({ config: { text: 'gold', record: { id: 1 }, list: ['gold'] } }));
  const listAt = (path: string) => configured(path, ['own']);
  expect(['text', 'record', 'list'].map(listAt)).toEqual([['own'], ['own'], ['gold']]);
});

test('numbers may stand in quotes, which Android doesn’t read by itself', () => {
  const classes = {
    small: { fontSize: '14px', opacity: '0.5', borderRadius: '8', fontWeight: '700', width: '50%' },
    // A browser's ways to say it: half the view, and lines of one and a half times the font's size.
    round: { borderRadius: '50%', lineHeight: '1.5' },
  };
  store.dispatch(setTheme({ config: { lines: '2', empty: '' }, elements: { text: ['small', 'round'] }, classes }));
  expect([configured('lines', 3), configured('empty', 3)]).toEqual([2, 3]);
  expect(themed('text')).toEqual([
    { fontSize: 14, opacity: 0.5, borderRadius: 8, fontWeight: '700', width: '50%' },
    { borderRadius: '50%' },
  ]);
});

test('a screen’s style comes first, and the list stays the same until the theme changes', () => {
  const own = { padding: 8 };
  const theme = { elements: { text: ['bold'], title: ['large'] }, classes: { bold: { b: 1 }, large: { l: 1 } } };
  store.dispatch(setTheme(theme));
  const style = themed(['text', 'title'], own);
  expect(style).toEqual([own, { b: 1 }, { l: 1 }]);
  expect(themed(['text', 'title'], own)).toBe(style);
  expect(themed('text', own)).toEqual([own, { b: 1 }]);
  expect(themed('text')).toEqual([{ b: 1 }]);
  store.dispatch(setTheme({ ...theme, classes: {} }));
  expect(themed(['text', 'title'], own)).toEqual([own]);
});
