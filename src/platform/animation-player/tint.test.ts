import { tinted } from './tint';

test('paints every fill and stroke of the named layer, and leaves the document as it is', () => {
  const shapes = () => [{ ty: 'gr', it: [{ ty: 'fl', c: { k: [0, 0, 0, 1] } }, { ty: 'st' }, { ty: 'rc' }] }];
  const document = {
    fr: 30,
    layers: [
      { nm: 'Shape Layer 1', shapes: shapes() },
      { nm: 'Other', shapes: shapes() },
    ],
  };
  const before = JSON.stringify(document);
  const red = { c: { a: 0, k: [1, 0, 0] } };
  expect(tinted(document, [{ layer: 'Shape Layer 1', color: '#ff0000' }])).toEqual({
    fr: 30,
    layers: [
      { nm: 'Shape Layer 1', shapes: [{ ty: 'gr', it: [{ ty: 'fl', ...red }, { ty: 'st', ...red }, { ty: 'rc' }] }] },
      { nm: 'Other', shapes: shapes() },
    ],
  });
  expect(JSON.stringify(document)).toBe(before);
});
