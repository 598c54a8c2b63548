import { defineConfig, devices } from '@playwright/test';
import { findChromium } from './tools/chromium.mjs';

// Each worker starts a demo organisation of its own: see e2e/fixture.ts.
export default defineConfig({
  testDir: 'e2e',
  testIgnore: ['**/e2e/sweep/**', '**/e2e/webkit/**'],
  fullyParallel: true,
  workers: '100%',
  // With every core busy, a step may take many times as long as alone.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  forbidOnly: !!process.env['CI'],
  // A second try where nobody can look: it is still reported as flaky.
  retries: process.env['CI'] ? 1 : 0,
  reporter: process.stdout.isTTY ? 'line' : 'dot',
  use: {
    launchOptions: {
      executablePath: findChromium(),
      args: [
        '--disable-gpu',
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
      ],
    },
    screenshot: 'only-on-failure',
  },
  // A test runs at both widths, unless it is tagged '@phone' or '@desktop'.
  projects: [
    {
      name: 'phone',
      grepInvert: /@desktop/,
      use: { ...devices['Pixel 7'], viewport: { width: 390, height: 844 }, deviceScaleFactor: 1 },
    },
    { name: 'desktop', grepInvert: /@phone/, use: { viewport: { width: 1280, height: 800 } } },
  ],
});
