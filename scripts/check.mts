import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { journeyBuild, sandboxPort } from '../e2e/ports';
import { findBrowser } from './browser';
import { expoCommand, sandboxEnvironment } from './expo';

const results = 'test-results';
const unitResults = `${results}/unit.json`;
const phoneResults = `${results}/phones.json`;
const journeyResults = `${results}/journeys.json`;

type Outcome = { passed: boolean; output: string };

const run = (args: string[], env = process.env) =>
  new Promise<Outcome>((resolve) => {
    const child = spawn(process.execPath, args, {
      env: { ...env, FORCE_COLOR: '1' },
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    child.stdout.on('data', (data) => (output += data));
    child.stderr.on('data', (data) => (output += data));
    child.on('close', (code) => resolve({ passed: code === 0, output }));
  });

/** The unit tests also list every file that passed. */
const withoutSuccesses = (output: string) => output.replace(/^.* PASS .*\n/gm, '');

let allPassed = true;

/** Runs one check and says how it went; only a failure shows what it printed. */
async function check(name: string, work: () => Promise<Outcome>) {
  const start = performance.now();
  const { passed, output } = await work().catch((cause: Error) => ({ passed: false, output: cause.message }));
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  if (!passed) {
    allPassed = false;
    console.log(`\n──── ${name} ────\n${withoutSuccesses(output).trim()}\n`);
  }
  console.log(`${passed ? '✓' : '✗'} ${name} (${seconds} s)`);
  return passed;
}

const bin = (name: string, ...args: string[]) => [`node_modules/${name}`, ...args];

rmSync(results, { recursive: true, force: true });
mkdirSync(results);

const jest = (outputFile: string, ...projects: string[]) =>
  run(bin('jest/bin/jest.js', '--json', `--outputFile=${outputFile}`, '--selectProjects', ...projects));

const [built] = await Promise.all([
  check('browser build', () =>
    run([...expoCommand, 'export', '--platform', 'web', '--output-dir', journeyBuild], sandboxEnvironment(sandboxPort)),
  ),
  check('types', () => run(bin('typescript/bin/tsc', '--noEmit'))),
  check('lint', () => run(bin('@biomejs/biome/bin/biome', 'check', '--error-on-warnings', '.'))),
  // One after the other: both would take every core.
  check('unit tests', () => jest(unitResults, 'browser')).then(() =>
    check("phones' journeys", () => jest(phoneResults, 'android', 'ios')),
  ),
]);

if (built) {
  await check('journeys', async () =>
    run(bin('@playwright/test/cli.js', 'test', '--config', 'e2e/playwright.config.ts'), {
      ...process.env,
      CHROMIUM: findBrowser(),
    }),
  );
}

const read = (file: string) => {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return {};
  }
};
const [unit, phones] = [unitResults, phoneResults].map(read);
const { stats = {} } = read(journeyResults);
const passed = (unit.numPassedTests ?? 0) + (phones.numPassedTests ?? 0) + (stats.expected ?? 0) + (stats.flaky ?? 0);
const failedIn = ({ numFailedTests = 0, numRuntimeErrorTestSuites = 0 }) => numFailedTests + numRuntimeErrorTestSuites;
const failed = failedIn(unit) + failedIn(phones) + (stats.unexpected ?? 0);
if (stats.flaky) console.log(`\nJourneys that passed only at the second try: ${stats.flaky} (see ${journeyResults})`);
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(allPassed ? 0 : 1);
