import { api } from '@/core/backend';
import { Newest } from '@/core/lifetime/late-reply';
import { within } from '@/core/lifetime/within';
import { type Id, sameId } from '@/core/model/id';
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

/** The site that the theme in the store was fetched for. */
let themeSite: Id | null | undefined;

function show(theme: Theme) {
  // The same theme once more would have every screen drawn again.
  if (JSON.stringify(theme) !== JSON.stringify(store.getState().theme)) store.dispatch(updateTheme(theme));
}

type Picture = { name: string; file: string; url: string };

/** What became of downloads that aren't in the theme yet: the file's place on the device, or null. */
let ended: { picture: Picture; saved: string | null }[] = [];

function showEnded() {
  const { theme } = store.getState();
  const wanted = ended.filter(({ picture: { name, url } }) => theme.assets?.[name] === url);
  ended = [];
  const savedAssets = Object.fromEntries(wanted.map(({ picture, saved }) => [picture.name, saved]));
  if (wanted.length > 0) show({ ...theme, savedAssets: { ...theme.savedAssets, ...savedAssets } });
}

/** Downloads under way, by file and address. A theme that is fetched again meanwhile waits for the same ones. */
const downloads = new Map<string, Promise<void>>();

function download(picture: Picture) {
  const { name, file, url } = picture;
  const key = `${file} ${url}`;
  const known = downloads.get(key);
  if (known) return known;
  const end = (saved: string | null) => {
    downloads.delete(key);
    // Pictures come in swarms, and everything is drawn again for each change of the theme.
    if (ended.length === 0) setTimeout(showEnded, 100);
    ended.push({ picture, saved });
  };
  const own = files.download(file, url).then(end, (cause) => {
    console.warn(`The theme's "${name}" could not be loaded`, cause);
    end(null);
  });
  downloads.set(key, own);
  return own;
}

/** Fetches the brand's theme and shows it; answers the downloads of what the device lacks. */
async function fetchTheme(): Promise<Promise<void>[] | 'overtaken' | 'REQUEST_FAILED'> {
  const newest = refreshes.begin();
  const { company, selectedStore } = store.getState();
  const theme = company && (await api.fetchTheme(company.id, selectedStore));
  if (!isTheme(theme)) return 'REQUEST_FAILED';
  const isOvertaken = () => {
    const current = store.getState().selectedStore;
    // The customer may have gone back to the site whose theme is shown: nothing asks for that again.
    return !newest() || (sameId(themeSite, current) && !sameId(selectedStore, current));
  };
  // Before the device is searched as well, which clears away pictures of other themes.
  if (isOvertaken()) return 'overtaken';

  const assets = Object.entries(theme.assets ?? {});
  const found: Record<string, string | null> = {};
  const missing: Picture[] = [];
  if (assets.some(([, url]) => url)) {
    await Promise.all(
      assets.map(async ([name, url]) => {
        const file = url ? fileName(name, url) : null;
        const saved = url && file ? await files.find(file, url).catch(() => null) : null;
        if (url && file && !saved) missing.push({ name, file, url });
        else found[name] = saved;
      }),
    );
  }
  if (isOvertaken()) return 'overtaken';
  themeSite = selectedStore;
  show({ ...theme, savedAssets: { ...store.getState().theme.savedAssets, ...found } });
  return missing.map(download);
}

/**
 * Fetches the brand's theme and brings its pictures and animations to the device. Those that came whole from the
 * same address before are used again; each of the others shows once it has come. "overtaken": a later call does this.
 */
export async function refreshTheme(): Promise<'done' | 'overtaken' | 'REQUEST_FAILED'> {
  const pictures = await fetchTheme();
  if (!Array.isArray(pictures)) return pictures;
  await within(patience, Promise.all(pictures), null);
  showEnded();
  return 'done';
}

/** Milliseconds that a customer waits for a site's own theme. It also shows when it comes later. */
const sitePatience = 3000;

/** Sees to it that the theme is the selected site's: another site may have another currency. */
export async function followSiteTheme() {
  if (!sameId(themeSite, store.getState().selectedStore)) await within(sitePatience, fetchTheme(), null);
}
