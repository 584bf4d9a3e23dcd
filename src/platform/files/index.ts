import { File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { randomId } from '@/platform/crypto';
import type { Files } from './contract';
import { sources } from './sources';

const fileOf = (name: string) => new File(Paths.document, name);

const reference = ({ uri }: File) => (Platform.OS === 'ios' ? decodeURI(uri).replace('file://', '') : uri);

export const files: Files = {
  find: async (name, url) => {
    const file = fileOf(name);
    return sources.of(name) === url && file.exists ? reference(file) : null;
  },
  download: async (name, url) => {
    const part = new File(Paths.cache, `${randomId()}.part`);
    try {
      await File.downloadFileAsync(url, part);
      const file = fileOf(name);
      // Between the two lines the file may be either one.
      sources.forget(name);
      await part.move(file, { overwrite: true });
      sources.remember(name, url);
      return reference(file);
    } catch (cause) {
      if (part.exists) part.delete();
      throw cause;
    }
  },
};
