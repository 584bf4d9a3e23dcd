import { spawn, spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { journeyBuild, sandboxPort } from '../e2e/ports';
import { appUrl, type Measure } from './bench/device';
import { findBrowser } from './browser';
import { expoCommand, sandboxEnvironment } from './expo';

/**
 * Measures the production build with a menu of 1,500 products in 40 categories. It judges nothing.
 *
 * Each file in `bench/measures` exports a `measure`, which answers its lines of a table. `npm run bench -- menu`
 * runs only that file; `--built` takes the build that is there.
 */

// A Mac's Finder may have left a file of its own there.
const all = readdirSync('scripts/bench/measures').flatMap((file) => file.match(/(.+)\.ts$/)?.[1] ?? []);
const asked = process.argv.slice(2).filter((word) => !word.startsWith('--'));
const unknown = asked.find((name) => !all.includes(name));
if (unknown) throw new Error(`"${unknown}" isn't measured. These are: ${all.join(', ')}.`);

const browserPath = findBrowser();
if (!process.argv.includes('--built')) {
  console.log('Building');
  const build = [...expoCommand, 'export', '--platform', 'web', '--output-dir', journeyBuild];
  const { status } = spawnSync(process.execPath, build, { env: sandboxEnvironment(sandboxPort), stdio: 'ignore' });
  if (status !== 0) throw new Error('The build failed; npm run build says why.');
}

const server = spawn(process.execPath, ['--import', 'tsx', 'e2e/serve.mts', '--large'], { stdio: 'inherit' });
try {
  while (!(await fetch(appUrl).catch(() => null))) {
    if (server.exitCode !== null) throw new Error('The build could not be served.');
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  for (const name of asked.length > 0 ? asked : all) {
    console.log(`Measuring ${name}`);
    const { measure }: { measure: Measure } = await import(`./bench/measures/${name}.ts`);
    const browser = await chromium.launch({ executablePath: browserPath });
    console.table(await measure(browser).finally(() => browser.close()));
  }
} finally {
  server.kill();
}
