import type { Files } from './contract';

/** What lies at each path: the address that it came from. */
const mockDisk = new Map<string, string>();

jest.mock('@/platform/crypto', () => ({ randomId: () => 'random' }));
jest.mock('expo-file-system', () => {
  class Entry {
    uri: string;
    constructor(...steps: (string | Entry)[]) {
      this.uri = steps.map((step) => (typeof step === 'string' ? step : step.uri)).join('/');
    }
    static async downloadFileAsync(url: string, to: Entry) {
      mockDisk.set(to.uri, url);
      if (url.includes('broken')) throw new Error('Cut off');
    }
    get name() {
      return this.uri.split('/').at(-1);
    }
    get exists() {
      return mockDisk.has(this.uri);
    }
    create() {}
    list = () => [...mockDisk.keys()].filter((path) => path.startsWith(`${this.uri}/`)).map((path) => new Entry(path));
    delete = () => mockDisk.delete(this.uri);
    async move(to: Entry) {
      mockDisk.set(to.uri, mockDisk.get(this.uri) as string);
      this.delete();
    }
  }
  return { File: Entry, Directory: Entry, Paths: { document: 'documents', cache: 'cache' } };
});

const { files } = jest.requireActual<{ files: Files }>('./index.ts');

beforeEach(() => mockDisk.clear());

test('on a phone a changed address has a new path, and the old copy goes once it is no longer shown', async () => {
  const before = await files.download('logo.png', 'https://brand.test/1.png');
  expect(await files.find('logo.png', 'https://brand.test/2.png')).toBeNull();
  const now = await files.download('logo.png', 'https://brand.test/2.png');
  expect([...mockDisk.keys()]).toEqual([before, now]);
  expect(await files.find('logo.png', 'https://brand.test/2.png')).toBe(now);
  expect([...mockDisk]).toEqual([[now, 'https://brand.test/2.png']]);
});

test('a download that is cut off leaves nothing behind, and the earlier copy as it was', async () => {
  const before = await files.download('logo.png', 'https://brand.test/1.png');
  await expect(files.download('logo.png', 'https://brand.test/broken.png')).rejects.toThrow('Cut off');
  expect([...mockDisk]).toEqual([[before, 'https://brand.test/1.png']]);
});
