import { defineConfig, devices } from '@playwright/test';
import { findChromium } from './tools/chromium.mjs';

// Each worker starts a demo organisation of its own: see e2e/fixture.ts.
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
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
    contextOptions: { reducedMotion: 'reduce' },
    screenshot: 'only-on-failure',
  },
  projects: [
    { name: 'phone', use: { ...devices['Pixel 7'], viewport: { width: 390, height: 844 } } },
    { name: 'desktop', use: { viewport: { width: 1280, height: 800 } } },
  ],
});
