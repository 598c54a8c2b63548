// @ts-check
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';

// Angular's tools load modules by `require`.
if (!process.features.require_module) {
  console.error(`Norvale needs Node 22.12 or later, or 20.19. This is ${process.version}.`);
  process.exit(1);
}

// Every command imports this file, and all their paths start at the root of the repository.
process.chdir(join(import.meta.dirname, '..'));

/** Holds the id of the process that installs the packages. */
const INSTALLER = 'dist/installer';

/** Installs what package-lock.json names, unless it is all there. Uses nothing but Node and npm. */
export async function installPackages() {
  if (installed()) return;
  await takeTurn();
  if (!installed()) await install();
  rmSync(INSTALLER, { force: true });
}

/** Only one command installs at a time: `npm start` and `npm test` would remove each other's packages. */
async function takeTurn() {
  if (isTaken())
    console.log(
      `Waiting for another command to install the packages. If none does, delete ${INSTALLER}.`,
    );
  while (isTaken()) await setTimeout(500);
  mkdirSync('dist', { recursive: true });
  writeFileSync(INSTALLER, String(process.pid));
  // Of those that come at the same moment, the last one to write has it.
  await setTimeout(200);
  if (isTaken()) await takeTurn();
}

function isTaken() {
  try {
    const id = Number(readFileSync(INSTALLER, 'utf8'));
    // After a crash the file stays, and another program may get the id.
    const isRecent = Date.now() - statSync(INSTALLER).mtimeMs < 60 * 60_000;
    return isRecent && id !== process.pid && process.kill(id, 0);
  } catch {
    return false;
  }
}

async function install() {
  const command = existsSync('package-lock.json') ? 'ci' : 'install';
  console.log(`Installing the packages (npm ${command}), which may take a minute …`);
  const npm = process.env['npm_execpath'];
  const child = npm
    ? spawn(process.execPath, [npm, command, '--include=dev'], { stdio: 'inherit' })
    : spawn(`npm ${command} --include=dev`, { stdio: 'inherit', shell: true });
  // After Ctrl+C npm would go on for a while, and in the end remove what a new start has installed meanwhile.
  process.once('exit', () => child.kill('SIGKILL') && rmSync(INSTALLER, { force: true }));
  process.once('SIGINT', () => process.exit(130));
  writeFileSync(INSTALLER, String(child.pid)); // npm may outlive a command that is killed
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
