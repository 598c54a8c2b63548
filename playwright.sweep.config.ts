import { defineConfig } from '@playwright/test';
import browserTests from './playwright.config';

// `npm test -- sweep`: one test walks through the screens of a whole area.
export default defineConfig(browserTests, {
  testDir: 'e2e/sweep',
  testIgnore: [],
  // A hundred openings of each screen may take as long as they need.
  timeout: process.env['OPENINGS'] ? 0 : 900_000,
  use: { actionTimeout: 10_000, navigationTimeout: 60_000, screenshot: 'off' },
});
