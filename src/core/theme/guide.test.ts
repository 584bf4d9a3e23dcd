import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

// Designers can't look a switch up in the source: docs/theme.md has to name them all, and none that is gone.

const project = join(__dirname, '../../..');

const source = readdirSync(join(project, 'src'), { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
  .map((file) => readFileSync(join(project, 'src', file), 'utf8'))
  .join('\n');

const [, switches] = readFileSync(join(project, 'docs/theme.md'), 'utf8').split(/^## (?=Switches|Pictures)/m);

/** The keys in the first column of its tables. */
const named = [...switches.matchAll(/^\| (`.*?) +\|/gm)].flatMap(([, cell]) => cell.replaceAll('`', '').split(', '));

const readers =
  /\b(?:getConfig|configured|isExactlyTrue|isNotFalse|isTruthy|openThemeLink)(?:<[^()]*>)?\(\s*(['`])(.*?)\1/g;

const read = [...source.matchAll(readers)].map(([, , key]) => key);

/** "category,columns_${id}" is told with "category,columns"; the guide writes "SCREEN" for what differs. */
const isSame = (one: string, other: string) =>
  [
    [one, other],
    [other, one],
  ].some(([pattern, key]) => new RegExp(`^${pattern.replace(/[_,]?\$\{.*?\}|[A-Z]{2,}/g, '.*')}$`).test(key));

test('the guide names each switch that is read', () => {
  expect(read.length).toBeGreaterThan(200);
  expect(read.filter((key) => !named.some((each) => isSame(each, key)))).toEqual([]);
});

test('each switch that the guide names is read', () => {
  const isRead = (key: string) => new RegExp(`['"]${key}['"]`).test(source) || read.some((each) => isSame(each, key));
  expect(named.filter((key) => !isRead(key))).toEqual([]);
});
