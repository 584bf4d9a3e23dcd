import { slices } from './slices';

test('the rows of a block look like one box', () => {
  const slice = slices({ margin: 10, marginTop: 4, padding: 6, borderRadius: 20, backgroundColor: 'white' });
  const head = slice(true, false);
  const foot = slice(false, true);
  expect(head).toMatchObject({ marginTop: 4, marginBottom: 0, borderTopLeftRadius: 20, borderBottomLeftRadius: 0 });
  expect(foot).toMatchObject({
    marginTop: 0,
    marginBottom: 10,
    paddingTop: 0,
    paddingBottom: 6,
    borderTopLeftRadius: 0,
  });
  expect([head, foot, slice(false, false)].every(({ marginHorizontal }) => marginHorizontal === 10)).toBe(true);
  expect(slice(true, true)).toMatchObject({ marginTop: 4, marginBottom: 10 });
});
