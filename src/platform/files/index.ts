import { Directory, File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { randomId } from '@/platform/crypto';
import type { Files } from './contract';

const fingerprint = (url: string) =>
  [...url].reduce((sum, letter) => (Math.imul(sum, 31) + letter.charCodeAt(0)) >>> 0, 0).toString(36);

const folderOf = (name: string) => new Directory(Paths.document, 'theme', name);

/** What draws a picture remembers it by its path, so each address has a path of its own. */
const fileOf = (name: string, url: string) => new File(folderOf(name), `${fingerprint(url)}-${name}`);

const reference = ({ uri }: File) => (Platform.OS === 'ios' ? decodeURI(uri).replace('file://', '') : uri);

export const files: Files = {
  find: async (name, url) => {
    const file = fileOf(name, url);
    if (!file.exists) return null;
    // Not at the download: the earlier copy is still shown then.
    for (const copy of folderOf(name).list()) if (copy.name !== file.name) copy.delete();
    return reference(file);
  },
  download: async (name, url) => {
    const part = new File(Paths.cache, `${randomId()}.part`);
    try {
      await File.downloadFileAsync(url, part);
      folderOf(name).create({ intermediates: true, idempotent: true });
      const file = fileOf(name, url);
      await part.move(file, { overwrite: true });
      return reference(file);
    } catch (cause) {
      if (part.exists) part.delete();
      throw cause;
    }
  },
  readText: (shown) => new File(Platform.OS === 'ios' ? `file://${encodeURI(shown)}` : shown).text(),
};
