import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/browser.mjs';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: process.env['CI'] ? 4 : '50%',
  // a busy machine is no fault
  retries: 1,
  timeout: 120_000,
  expect: { timeout: 20_000 },
  reporter: [['list']],
  use: {
    // what can't be pressed by then isn't there: the test need not wait for its end
    actionTimeout: 30_000,
    launchOptions: {
      executablePath: findBrowser(),
      args: [
        '--no-sandbox',
        '--font-render-hinting=none',
        // a microphone that hums, lent without a question
        '--use-fake-device-for-media-stream',
        '--use-fake-ui-for-media-stream',
      ],
    },
    viewport: { width: 1440, height: 900 },
    timezoneId: 'Asia/Riyadh',
    locale: 'en-GB',
    trace: 'retain-on-failure',
  },
});
