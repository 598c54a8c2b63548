// @ts-check
import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { runNode } from './node-process.mjs';

const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** The browser that the tests run in: CHROMIUM or one on the PATH. Without one, Playwright looks for its own. */
export function findChromium() {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  const onPath = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return process.env['CHROMIUM'] || onPath.find(canRun);
}

/** Installs a Chromium where none is found: Debian's for its root, Playwright's own for everybody else. */
export async function installChromium() {
  if (findChromium()) return;
  const debian = existsSync('/etc/debian_version') && process.getuid?.() === 0;
  console.log('Installing a Chromium for the browser tests …');
  if (debian && installPackage('chromium-headless-shell')) return;
  const failed = await runNode('node_modules/@playwright/test/cli.js', [
    'install',
    '--only-shell',
    'chromium',
  ]);
  if (!failed) return;
  console.error('No Chromium could be installed. Install one and name its path in CHROMIUM.');
  process.exit(1);
}

/** @param {string} name */
function installPackage(name) {
  const apt = (/** @type {string[]} */ ...args) =>
    spawnSync('apt-get', ['-qq', ...args], { stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;
  apt('update');
  return apt('install', '-y', '--no-install-recommends', name);
}

/** @param {string} path */
function canRun(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
