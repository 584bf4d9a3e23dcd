import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

// Designers can't look a switch or a style up in the source: docs/theme.md has to name them all, and none that is gone.

const project = join(__dirname, '../../..');

const sourceOf = (...folders: string[]) =>
  readdirSync(join(project, 'src'), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.') && folders.some((each) => file.startsWith(each)))
    .map((file) => readFileSync(join(project, 'src', file), 'utf8'))
    .join('\n');

const source = sourceOf('');

const [, switches, pictures, styles] = readFileSync(join(project, 'docs/theme.md'), 'utf8').split(
  /^## (?=Switches|Pictures|Styles)/m,
);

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

/** "menu,header: container icon" names two styles. */
const worn = [...styles.matchAll(/```text\n(.*?)\n```/gs)]
  .flatMap(([, lines]) => lines.replaceAll('\n    ', ' ').split('\n'))
  .flatMap((line) => {
    const [place, parts] = line.split(': ');
    return parts ? parts.split(' ').map((part) => `${place},${part}`) : place;
  });

/** Some have other looks in some states, by an ending. */
const endings = [...styles.matchAll(/^\| (`_.*?) +\|/gm)].flatMap(([, cell]) => cell.replaceAll('`', '').split(', '));

// The screens put the keys of styles together from texts such as "image,container" and `${item},text`.
const screens = sourceOf('features', 'ui');
const hole = /\$\{.*?\}/g;
const fragments = [
  ...new Set([...screens.matchAll(/(?<=(['`]))(?:\w|,|\$\{[^}`]*\})+(?=\1)/g)].map(([fragment]) => fragment)),
];

test('the guide names each style that is read', () => {
  const isOther = (key: string) =>
    pictures.includes(`\`${key}\``) || [...named, ...read].some((each) => isSame(each, key));
  const keys = fragments.filter((each) => /\w,\w|_(container|text)(_|$)/.test(each) && !isOther(each));
  const all = worn.join('\n');
  const isNamed = (key: string): boolean =>
    new RegExp(`(^|,)${key.replace(hole, '.*')}(,|$)`, 'm').test(all) ||
    endings.some((ending) => key.endsWith(ending) && isNamed(key.slice(0, -ending.length)));
  expect(keys.length).toBeGreaterThan(800);
  expect(keys.filter((key) => !isNamed(key))).toEqual([]);
});

test('each style that the guide names is read', () => {
  const words = new Set(screens.match(/\w+/g));
  const templates = fragments
    .filter((each) => each.includes('${'))
    .flatMap((each) => ['(.*)', '(.*?)'].map((part) => new RegExp(`^${each.replace(hole, part)}$`)));
  const isRead = (key: string): boolean =>
    fragments.includes(key) ||
    words.has(key) ||
    /^[A-Z]*$/.test(key) ||
    fragments.some((each) => each.startsWith('_') && key.endsWith(each) && isRead(key.slice(0, -each.length))) ||
    templates.some((each) =>
      each
        .exec(key)
        ?.slice(1)
        .every((part) => part !== key && isRead(part)),
    );
  expect(worn.length).toBeGreaterThan(1000);
  expect(worn.filter((key) => !isRead(key))).toEqual([]);
});
