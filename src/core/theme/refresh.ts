import { api } from '@/core/backend';
import { Newest } from '@/core/lifetime/late-reply';
import { within } from '@/core/lifetime/within';
import type { Theme } from '@/core/model/theme';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { files } from '@/platform/files';

const extensions = ['.png', '.gif', '.jpg', '.jpeg', '.json'];

/** The device's file for a picture or animation, or null for a name that would lead elsewhere. */
export const fileName = (name: string, url: string) =>
  /[/\\]/.test(name) ? null : name + (extensions.find((extension) => url.endsWith(extension)) ?? '.png');

/** How long a theme's first showing waits for its pictures, in milliseconds. They go on coming after it. */
const patience = 10_000;

const isTheme = (reply: unknown): reply is Theme =>
  typeof reply === 'object' && reply !== null && !Array.isArray(reply);

const refreshes = new Newest();

/**
 * Fetches the brand's theme and brings its pictures and animations to the device. Those that came whole from the
 * same address before are used again; each of the others shows once it has come. "overtaken": a later call does this.
 */
export async function refreshTheme(): Promise<'done' | 'overtaken' | 'REQUEST_FAILED'> {
  const newest = refreshes.begin();
  const { company, selectedStore } = store.getState();
  const theme = company && (await api.fetchTheme(company.id, selectedStore));
  if (!isTheme(theme)) return 'REQUEST_FAILED';
  if (!newest()) return 'overtaken';

  const savedAssets = { ...store.getState().theme.savedAssets };
  const save = () => {
    const next = { ...theme, savedAssets: { ...savedAssets } };
    // The same theme once more would have every screen drawn again.
    if (newest() && JSON.stringify(next) !== JSON.stringify(store.getState().theme)) store.dispatch(updateTheme(next));
  };

  /** Pictures come in swarms, and everything is drawn again for each change of the theme. */
  let due = false;
  const saveSoon = () => {
    if (due) return;
    due = true;
    setTimeout(() => {
      due = false;
      save();
    }, 100);
  };

  const assets = Object.entries(theme.assets ?? {});
  if (!assets.some(([, url]) => url)) {
    save();
    return 'done';
  }

  const missing: { name: string; file: string; url: string }[] = [];
  await Promise.all(
    assets.map(async ([name, url]) => {
      const file = url ? fileName(name, url) : null;
      const found = url && file ? await files.find(file, url).catch(() => null) : null;
      if (url && file && !found) missing.push({ name, file, url });
      else savedAssets[name] = found;
    }),
  );
  save();

  const downloads = missing.map(async ({ name, file, url }) => {
    savedAssets[name] = await files.download(file, url).catch((cause) => {
      console.warn(`The theme's "${name}" could not be loaded`, cause);
      return null;
    });
    saveSoon();
  });
  await within(patience, Promise.all(downloads), null);
  save();
  return 'done';
}
