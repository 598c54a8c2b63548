// @ts-check
import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { runNode } from './node-process.mjs';

/**
 * The path of the first of these programs that is on the PATH.
 * @param {string[]} names
 */
export function findProgram(...names) {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(canRun);
}

/**
 * Installs a browser: Debian's packages for its root, Playwright's own build for everybody else. Ends the run when
 * neither works.
 * @param {{ name: string, packages: string[], build: string[], otherwise: string }} browser
 */
export async function installBrowser({ name, packages, build, otherwise }) {
  const debian = existsSync('/etc/debian_version') && process.getuid?.() === 0;
  console.log(`Installing a ${name} for the browser tests …`);
  if (debian && installPackages(packages)) return;
  if (!(await runNode('node_modules/@playwright/test/cli.js', ['install', ...build]))) return;
  console.error(`No ${name} could be installed. ${otherwise}`);
  process.exit(1);
}

/** @param {string[]} names */
function installPackages(names) {
  const apt = (/** @type {string[]} */ ...args) =>
    spawnSync('apt-get', ['-qq', ...args], { stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;
  apt('update');
  return apt('install', '-y', '--no-install-recommends', ...names);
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
