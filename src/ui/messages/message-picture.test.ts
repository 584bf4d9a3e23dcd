/** @jest-environment node */
import { pictureBox } from './message-picture';

const window = { width: 400, height: 1000 };

test.each([
  ['a wide picture is shown whole', { width: 800, height: 400 }, { width: 400, height: 200, contentFit: 'contain' }],
  [
    'a tall one leaves room for the texts',
    { width: 100, height: 900 },
    { width: 400, height: 540, contentFit: 'cover' },
  ],
  ['one without a size takes no place', { width: 0, height: 0 }, null],
])('%s', (_case, natural, box) => {
  expect(pictureBox(natural, window)).toEqual(box);
});
