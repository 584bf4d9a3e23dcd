import type { ThemeKeyPath } from '@/core/model/theme';
import { store } from '@/core/state/store';
import { createThemeMethods, numberIn, type ThemeStyle } from './lookups';
import { region } from './region';

const ThemeMethods = createThemeMethods(store.getState, region);

export default ThemeMethods;

// The app imports it. The global is for whoever asks it something in a debugger's console.
Object.assign(globalThis, { ThemeMethods });

/**
 * The theme's value at a path, or the screen's own where it has none. Where a list or a number belongs, anything else
 * counts as none.
 */
export const configured = <T>(path: ThemeKeyPath, otherwise: T): T => {
  const value = ThemeMethods.getConfig(path);
  if (typeof otherwise === 'number') return (numberIn(value) ?? otherwise) as T;
  const isMissing = value === null || (Array.isArray(otherwise) && !Array.isArray(value));
  return isMissing ? otherwise : (value as T);
};

// The three rules by which switches are read.
export const isExactlyTrue = (path: ThemeKeyPath) => ThemeMethods.getConfig(path) === true;
export const isNotFalse = (path: ThemeKeyPath) => ThemeMethods.getConfig(path) !== false;
export const isTruthy = (path: ThemeKeyPath) => Boolean(ThemeMethods.getConfig(path));

type Known = { revision: number; answers: Map<string, unknown[]> };
const known = new WeakMap<object, Known>();
const noDefault = {};

/**
 * A screen's own style with the theme's laid over it, path after path. The answer stays the same list until
 * the theme or the mode changes, so that nothing draws again for it.
 */
export function themed<Style extends object>(paths: ThemeKeyPath | ThemeKeyPath[], own?: Style): Style {
  const revision = ThemeMethods.revision();
  const owner = own ?? noDefault;
  let entry = known.get(owner);
  if (entry?.revision !== revision) {
    entry = { revision, answers: new Map() };
    known.set(owner, entry);
  }
  const key = typeof paths === 'string' ? paths : paths.join(';');
  let answer = entry.answers.get(key);
  if (!answer) {
    const styles = [paths].flat().flatMap((path): ThemeStyle[] => ThemeMethods.getStyle(path));
    answer = own ? [own, ...styles] : styles;
    entry.answers.set(key, answer);
  }
  return answer as unknown as Style;
}

/**
 * Whether the theme styles any of these parts. Some things stand in two places, and a theme hides one of them; where it
 * names neither, the second isn't drawn.
 */
export const isStyled = (...paths: ThemeKeyPath[]) => paths.some((path) => ThemeMethods.getStyle(path).length > 0);

/** A picture of the theme, as an image's source. */
export const themeImage = (name: string) => {
  const uri = ThemeMethods.getAsset(name);
  return uri ? { uri } : null;
};
