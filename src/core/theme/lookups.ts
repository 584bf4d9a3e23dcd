import JSON5 from 'json5';
import type { Theme, ThemeKeyPath } from '@/core/model/theme';
import type { AppState } from '@/core/state/app-state';

export type Region = 'US' | 'AU';

export type ThemeStyle = Record<string, unknown>;

type Source = Pick<AppState, 'theme' | 'kioskMode'>;

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** Follows the keys; a null counts as missing. */
function walk(root: unknown, keys: string[]): unknown {
  let value = root;
  for (const key of keys) {
    if (!isRecord(value) || !Object.hasOwn(value, key)) return undefined;
    value = value[key];
    if (value === null || value === undefined) return undefined;
  }
  return value;
}

/** What follows the last underscore of each key in a tree. */
function keyEndings(tree: unknown, endings = new Set<string>()) {
  if (!isRecord(tree) || Array.isArray(tree)) return endings;
  for (const [key, branch] of Object.entries(tree))
    keyEndings(branch, endings.add(key.slice(key.lastIndexOf('_') + 1)));
  return endings;
}

const inlineStyles = new Map<string, ThemeStyle | null>();

/** Reads a style that the theme gives as text; one that can't be read is left out. */
function inlineStyle(text: string): ThemeStyle | null {
  const known = inlineStyles.get(text);
  if (known !== undefined) return known;
  let style: ThemeStyle | null = null;
  try {
    style = JSON5.parse(text);
  } catch (cause) {
    console.warn('A style of the theme is unreadable', text, cause);
  }
  inlineStyles.set(text, style);
  return style;
}

/** Reads a number, in quotes too: a browser takes "2" and "16px" as they are, but Android ends the app for them. */
export const numberIn = (value: unknown) => {
  if (typeof value === 'string' && /^-?\d*\.?\d+(px)?$/.test(value)) return Number.parseFloat(value);
  return typeof value === 'number' ? value : undefined;
};

/** What Android takes only as a number. */
const numeric =
  /^(fontSize|lineHeight|letterSpacing|opacity|elevation|zIndex|outlineOffset|(border|outline).*(Width|Radius))$/;

/** A corner may also be a share of its view, as in "50%". */
const isNumberAsText = (name: string, value: unknown) =>
  typeof value === 'string' && numeric.test(name) && !(name.endsWith('Radius') && value.endsWith('%'));

function numberFor(name: string, value: unknown) {
  const number = numberIn(value);
  // A browser takes a line height of "1.5" times the font's size. As points it would lay all lines over each other.
  return name === 'lineHeight' && number !== undefined && number < 4 ? undefined : number;
}

function withNumbers(style: ThemeStyle): ThemeStyle {
  const texts = Object.keys(style).filter((name) => isNumberAsText(name, style[name]));
  if (texts.length === 0) return style;
  return { ...style, ...Object.fromEntries(texts.map((name) => [name, numberFor(name, style[name])])) };
}

const noStyles: ThemeStyle[] = [];

/**
 * Answers from the brand's theme. A path is looked up in its variants for the US and for the kiosk first.
 * The same question gets the same object until the theme or the kiosk mode changes.
 */
export function createThemeMethods(read: () => Source, region: Region) {
  let theme: Theme | undefined;
  let kiosk: boolean | undefined;
  let configs = new Map<string, unknown>();
  let styles = new Map<string, ThemeStyle[]>();
  let endings: Set<string> | undefined;
  let revision = 0;

  /** Forgets the answers of an earlier theme or mode. */
  const refresh = () => {
    const state = read();
    const inKiosk = Boolean(state.kioskMode?.enabled);
    if (state.theme === theme && inKiosk === kiosk) return;
    theme = state.theme;
    kiosk = inKiosk;
    configs = new Map();
    styles = new Map();
    endings = undefined;
    revision += 1;
  };

  const resolve = (root: unknown, path: ThemeKeyPath) => {
    const keys = path.split(',');
    if (kiosk) keys.unshift('kiosk');
    if (region === 'US') keys.unshift('US');
    let found = walk(root, keys);
    if (found === undefined && kiosk) found = walk(root, keys.slice(1));
    if (found === undefined && region === 'US') found = walk(root, keys.slice(kiosk ? 2 : 1));
    return found;
  };

  const styleOf = (entry: unknown): ThemeStyle | null => {
    if (typeof entry !== 'string') return null;
    if (entry.startsWith('{')) return inlineStyle(entry);
    const classes = theme?.classes;
    return ((region === 'US' && walk(classes, [`US_${entry}`])) || walk(classes, [entry]) || null) as ThemeStyle | null;
  };

  return {
    /** The value at a path, or null. False, 0 and "" are values. */
    getConfig(path: ThemeKeyPath): unknown {
      refresh();
      if (!configs.has(path)) configs.set(path, resolve(theme?.config, path) ?? null);
      return configs.get(path);
    },

    getStyle(path: ThemeKeyPath): ThemeStyle[] {
      refresh();
      let answer = styles.get(path);
      if (!answer) {
        const entries = resolve(theme?.elements, path);
        const worn = Array.isArray(entries) ? entries.map(styleOf).filter((style) => style !== null) : noStyles;
        const found = worn.map(withNumbers);
        answer = found.length === 0 ? noStyles : found;
        styles.set(path, answer);
      }
      return answer;
    },

    /** Whether any element has a variant for the record with this id, as "container_12" is. */
    singlesOut(id: number) {
      refresh();
      endings ??= keyEndings(theme?.elements);
      return endings.has(String(id));
    },

    /** Where the device keeps a picture or animation, or "". */
    getAsset(name: string): string {
      const saved = read().theme?.savedAssets;
      return (region === 'US' && saved?.[`US_${name}`]) || saved?.[name] || '';
    },

    /** Changes whenever an answer may have changed. */
    revision() {
      refresh();
      return revision;
    },
  };
}
