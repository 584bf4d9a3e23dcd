/** @jest-environment node */
import { createTheme } from '.';
import { homeStyles } from './screens/home';

const stylesOf = (elements: unknown): string[] =>
  typeof elements === 'string' ? [elements] : Object.values(elements ?? {}).flatMap(stylesOf);

test.each(homeStyles)('every style that an element of the %s home takes exists', (home) => {
  const { classes, elements } = createTheme((name) => name, { home, switches: {} });
  const missing = stylesOf(elements).filter((style) => !style.startsWith('{') && !(style in (classes ?? {})));
  expect(missing).toEqual([]);
});
