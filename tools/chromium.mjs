// @ts-check
import { findProgram, installBrowser } from './browser-install.mjs';

const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** The browser that the tests run in: CHROMIUM or one on the PATH. Without one, Playwright looks for its own. */
export function findChromium() {
  return process.env['CHROMIUM'] || findProgram(...names);
}

/** Installs a Chromium where none is found. */
export async function installChromium() {
  if (findChromium()) return;
  await installBrowser({
    name: 'Chromium',
    packages: ['chromium-headless-shell'],
    build: ['--only-shell', 'chromium'],
    otherwise: 'Install one and name its path in CHROMIUM.',
  });
}
