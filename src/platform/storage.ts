import { createMMKV } from 'react-native-mmkv';

/** Texts by key that outlive the process. */
export interface DeviceStorage {
  read(key: string): string | undefined;
  /** Answers whether there was room. Where there was none, the text before stays. */
  write(key: string, text: string): boolean;
  remove(key: string): void;
}

const mmkv = createMMKV({ id: 'korvani' });

/** A full or unreadable device interrupts nobody. */
const quietly = <T>(step: () => T) => {
  try {
    return step();
  } catch {
    return undefined;
  }
};

export const deviceStorage: DeviceStorage = {
  read: (key) => quietly(() => mmkv.getString(key)),
  write: (key, text) =>
    quietly(() => {
      mmkv.set(key, text);
      return true;
    }) ?? false,
  remove: (key) => {
    quietly(() => {
      if (mmkv.remove(key) || !mmkv.contains(key)) return;
      // On a full phone even a removal needs a few bytes, which trimming the file frees.
      mmkv.trim();
      mmkv.remove(key);
    });
  },
};
