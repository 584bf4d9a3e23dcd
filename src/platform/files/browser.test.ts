import { files } from './index.web';

/** A host that lets no other site's page read its pictures, as most do; every page may show them. */
class MockPicture {
  onload?: () => void;
  onerror?: () => void;
  set src(url: string) {
    queueMicrotask(() => (url.endsWith('.png') ? this.onload : this.onerror)?.());
  }
}

test('in a browser a picture comes from a host that lets no other site read it; what is no picture does not', async () => {
  Object.assign(globalThis, { Image: MockPicture, fetch: () => Promise.reject(new TypeError('Failed to fetch')) });
  const [picture, animation] = ['https://brand.test/logo.png', 'https://brand.test/launch.json'] as const;
  expect(await files.download('logo.png', picture)).toBe(picture);
  expect(await files.find('logo.png', picture)).toBe(picture);
  await expect(files.download('launch.json', animation)).rejects.toThrow('did not come');
  expect(await files.find('launch.json', animation)).toBeNull();
});
