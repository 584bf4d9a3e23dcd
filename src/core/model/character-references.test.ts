/*
 * Checks that plainText decodes named and numeric references once, without rescanning the result,
 * and leaves unknown names and code points above 0x10ffff as written.
 */
import { plainText } from './character-references';

test.each([
  ['Fish &amp; Chips', 'Fish & Chips'],
  ['Shepherd&#039;s pie, Shepherd&#x27;s pie', "Shepherd's pie, Shepherd's pie"],
  ['Cr&egrave;me br&ucirc;l&eacute;e &ndash; &frac12; price', 'Crème brûlée – ½ price'],
  ['Read once only: &amp;lt;', 'Read once only: &lt;'],
  ['R&B; &#9999999999; A & B', 'R&B; &#9999999999; A & B'],
  [null, ''],
])('%s', (text, plain) => {
  expect(plainText(text)).toBe(plain);
});
