import type { Files } from './contract';
import { sources } from './sources';

/**
 * A browser keeps by itself what it once fetched whole, so a picture is shown by its own address. Here it is only
 * remembered that all of it came.
 */
export const files: Files = {
  find: async (name, url) => (sources.of(name) === url ? url : null),
  download: async (name, url) => {
    sources.forget(name);
    const reply = await fetch(url);
    if (!reply.ok) throw new Error(`${url} came with status ${reply.status}`);
    await reply.arrayBuffer();
    sources.remember(name, url);
    return url;
  },
};
