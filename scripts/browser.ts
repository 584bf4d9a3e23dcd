import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { chromium } from '@playwright/test';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

const places = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  `${process.env.PROGRAMFILES}\\Google\\Chrome\\Application\\chrome.exe`,
];

const onPath = (name: string) => {
  const finder = process.platform === 'win32' ? 'where' : 'which';
  const found = spawnSync(finder, [name], { encoding: 'utf8' });
  return found.status === 0 ? found.stdout.split('\n')[0]?.trim() : undefined;
};

const installed = () =>
  process.env.CHROMIUM || names.map(onPath).find(Boolean) || [...places, chromium.executablePath()].find(existsSync);

/** Playwright's own download first; where it can't be had, the system's package. */
function bringOne() {
  const run = (command: string, args: string[]) => execFileSync(command, args, { stdio: 'ignore' });
  const ways = [
    () => run(process.execPath, ['node_modules/@playwright/test/cli.js', 'install', 'chromium']),
    () => {
      if (!onPath('apt-get') || process.getuid?.() !== 0) return;
      run('apt-get', ['update']);
      run('apt-get', ['install', '-y', 'chromium']);
    },
  ];
  for (const way of ways) {
    try {
      way();
    } catch {
      // The next way may work; the caller says what to do when none did.
    }
    if (installed()) return;
  }
}

/** The Chromium or Chrome in which the journeys run. */
export function findBrowser(): string {
  if (!installed()) {
    console.log('No Chromium or Chrome here; fetching one.');
    bringOne();
  }
  const browser = installed();
  if (browser) return browser;
  throw new Error(
    'The journeys need a browser. Install Chromium or Chrome (Debian and Ubuntu: sudo apt-get install chromium), ' +
      'or set CHROMIUM to the path of one.',
  );
}
