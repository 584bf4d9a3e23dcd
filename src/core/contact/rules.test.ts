import { formatDate, typeDate, validateDOB } from './birth-date';
import { validateEmail } from './rules';

test.each([
  ['mia@example.com', true],
  ['Mia.Tran+food@mail-box.com.au', true],
  ['mia@tobbins.restaurant', true],
  ['mia@example.c', false],
  ['mia@tobbins', false],
  ['mia..tran@example.com', false],
  ['mia.@example.com', false],
  ['müller@example.com', false],
  ['', false],
])('the address "%s" is valid: %s', (text, valid) => expect(validateEmail(text)).toBe(valid));

test('a long text that is no address is judged at once', () => {
  const before = Date.now();
  expect(validateEmail(`${'a'.repeat(200)}@${'b.cc'.repeat(200)}!`)).toBe(false);
  expect(Date.now() - before).toBeLessThan(1000);
});

test.each([
  ['', true],
  ['29022000', true],
  ['29021996', true],
  ['29021900', false],
  ['31041990', false],
  ['00011990', false],
  ['01131990', false],
  ['01010999', false],
  ['01013001', false],
  ['0101199', false],
  ['01-11990', false],
])('the date of birth "%s" is valid: %s', (digits, valid) => expect(validateDOB(digits)).toBe(valid));

test.each([
  ['1', '14', '14/'],
  ['14', '14', '1'],
  ['1407', '14/07/1', '14/07/1'],
  ['1407', '14/07', '14/0'],
  ['14071991', '14/07/19912', '14/07/1991'],
  ['', '14/07/1991', '14/07/1991'],
])('a date field that holds "%s" and is changed to "%s" shows "%s"', (held, typed, shown) => {
  expect(formatDate(typeDate(held, typed))).toBe(shown);
});
