import type { Browser } from '@playwright/test';
import { build } from 'esbuild';
import { readBrand } from '../../src/platform/settings/read';
import { newPhone, slowDown } from './device';

const manifest = JSON.stringify({ extra: { brand: readBrand({}) } });

/**
 * Times rules that need no screen, on the slowed processor. The file exports functions without arguments, and makes
 * what they work on beforehand; the answer has the median milliseconds of each, by its name.
 */
export async function timeRules(browser: Browser, file: string): Promise<Record<string, number>> {
  const { outputFiles } = await build({
    entryPoints: [file],
    bundle: true,
    write: false,
    globalName: 'rules',
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js'],
    loader: { '.js': 'jsx' },
    define: { __DEV__: 'false', global: 'globalThis' },
    banner: { js: `var process = ${JSON.stringify({ env: { NODE_ENV: 'production', APP_MANIFEST: manifest } })};` },
  });
  const phone = await newPhone(browser);
  // The device's storage needs an address.
  await phone.page.route('http://localhost/', (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  await phone.page.goto('http://localhost/');
  await phone.page.evaluate(`${outputFiles[0].text}; window.rules = rules; null`);
  await slowDown(phone);
  // The page's clock is too coarse for a single run.
  const times = await phone.page.evaluate(`Object.fromEntries(Object.entries(rules).map(([name, rule]) => {
    const times = Array.from({ length: 15 }, () => {
      const start = performance.now();
      for (let run = 0; run < 10; run += 1) rule();
      return (performance.now() - start) / 10;
    });
    return [name, times.sort((a, b) => a - b)[7]];
  }))`);
  await phone.close();
  return times as Record<string, number>;
}
