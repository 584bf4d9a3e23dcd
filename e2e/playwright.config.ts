import { defineConfig } from '@playwright/test';
import { appPort } from './ports';

export default defineConfig({
  testDir: '.',
  testMatch: '*.test.ts',
  outputDir: '../test-results/journeys',
  // A journey keeps more than two processors busy.
  workers: '40%',
  fullyParallel: true,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  // A shared machine may stall. What needed a second try is counted in the summary.
  retries: process.env.CI ? 1 : 0,
  forbidOnly: Boolean(process.env.CI),
  reporter: [['line'], ['json', { outputFile: '../test-results/journeys.json' }]],
  use: {
    baseURL: `http://localhost:${appPort}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-AU',
    timezoneId: 'Australia/Sydney',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM },
  },
  webServer: {
    command: 'npx tsx e2e/serve.mts',
    cwd: '..',
    url: `http://localhost:${appPort}`,
    reuseExistingServer: false,
  },
});
