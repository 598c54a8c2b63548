// @ts-check
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

if (!import.meta.dirname) {
  console.error(`Norvale needs Node 20.19 or later. This is ${process.version}.`);
  process.exit(1);
}

// Every command imports this file, and all their paths start at the root of the repository.
process.chdir(join(import.meta.dirname, '..'));

/** Installs what package-lock.json names, unless it is all there. Uses nothing but Node and npm. */
export async function installPackages() {
  if (installed()) return;
  const command = existsSync('package-lock.json') ? 'ci' : 'install';
  console.log(`Installing the packages (npm ${command}), which may take a minute …`);
  const npm = process.env['npm_execpath'];
  const child = npm
    ? spawn(process.execPath, [npm, command, '--include=dev'], { stdio: 'inherit' })
    : spawn(`npm ${command} --include=dev`, { stdio: 'inherit', shell: true });
  // After Ctrl+C npm would go on for a while, and in the end remove what a new start has installed meanwhile.
  process.once('exit', () => child.kill('SIGKILL'));
  process.once('SIGINT', () => process.exit(130));
  const [status] = await once(child, 'exit');
  if (status === 0) return;
  console.error('The packages could not be installed; npm says why above.');
  process.exit(1);
}

/**
 * Compares the lock file with the list that npm leaves in node_modules after a whole install, and with what is still
 * there.
 */
function installed() {
  if (!existsSync('package-lock.json') || !existsSync('node_modules/.package-lock.json'))
    return false;
  const present = packagesIn('node_modules/.package-lock.json');
  return Object.entries(packagesIn('package-lock.json')).every(
    ([path, wanted]) =>
      path === '' ||
      wanted.optional ||
      (present[path]?.version === wanted.version && existsSync(path)),
  );
}

/**
 * @param {string} lockFile
 * @returns {Record<string, { version: string, optional?: boolean }>}
 */
function packagesIn(lockFile) {
  return JSON.parse(readFileSync(lockFile, 'utf8')).packages;
}
