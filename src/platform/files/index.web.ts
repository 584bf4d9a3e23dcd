import { deviceStorage } from '@/platform/storage';
import type { Files } from './contract';

const sourceOf = (name: string) => `file.${name}`;

/** Many hosts let no other site's page read their pictures, but every page may show them. */
const loadPicture = (url: string) =>
  new Promise<null>((resolve, reject) => {
    const picture = new Image();
    picture.onload = () => resolve(null);
    picture.onerror = () => reject(new Error(`${url} did not come`));
    picture.src = url;
  });

/**
 * A browser keeps by itself what it once fetched whole, so a picture is shown by its own address. Here it is only
 * remembered that all of it came.
 */
export const files: Files = {
  find: async (name, url) => (deviceStorage.read(sourceOf(name)) === url ? url : null),
  download: async (name, url) => {
    deviceStorage.remove(sourceOf(name));
    const reply = await fetch(url).catch(() => loadPicture(url));
    if (reply && !reply.ok) throw new Error(`${url} came with status ${reply.status}`);
    await reply?.arrayBuffer();
    deviceStorage.write(sourceOf(name), url);
    return url;
  },
  readText: async (url) => (await fetch(url)).text(),
};
