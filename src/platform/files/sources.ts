import { deviceStorage } from '@/platform/storage';

const key = (name: string) => `file.${name}`;

/** Remembers from which address each file came whole. */
export const sources = {
  of: (name: string) => deviceStorage.read(key(name)),
  remember: (name: string, url: string) => deviceStorage.write(key(name), url),
  forget: (name: string) => deviceStorage.remove(key(name)),
};
