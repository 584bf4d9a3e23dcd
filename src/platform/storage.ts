import { createMMKV } from 'react-native-mmkv';

/** Texts by key that outlive the process. */
export interface DeviceStorage {
  read(key: string): string | undefined;
  write(key: string, text: string): void;
  remove(key: string): void;
}

const mmkv = createMMKV({ id: 'korvani' });

/** A full or unreadable device is nobody's business: the value is simply not there next time. */
const quietly = <T>(step: () => T) => {
  try {
    return step();
  } catch {
    return undefined;
  }
};

export const deviceStorage: DeviceStorage = {
  read: (key) => quietly(() => mmkv.getString(key)),
  write: (key, text) => quietly(() => mmkv.set(key, text)),
  remove: (key) => {
    quietly(() => mmkv.remove(key));
  },
};
