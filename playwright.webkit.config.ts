import { defineConfig } from '@playwright/test';

// `npm test -- webkit`: the main flow in the engine of Safari and of all browsers on an iPhone.
export default defineConfig({
  testDir: 'e2e/webkit',
  timeout: 180_000,
  expect: { timeout: 30_000 },
  reporter: process.stdout.isTTY ? 'line' : 'dot',
});
