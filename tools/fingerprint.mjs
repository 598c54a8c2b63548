// @ts-check
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';

/** What the commands make, at the root. */
const made = new Set(
  'node_modules dist .git .angular coverage android ios test-results playwright-report'.split(' '),
);

/**
 * One text for the names and contents of all files under the given paths, whatever their dates are.
 * @param {string[]} paths
 * @param {(path: string) => boolean} counts
 */
export function fingerprint(paths, counts = () => true) {
  const hash = createHash('sha256').update(process.version);
  for (const path of paths.flatMap(filesUnder).filter(counts).sort())
    hash.update(`\0${path}\0`).update(readFileSync(path));
  return hash.digest('hex');
}

/**
 * @param {string} path
 * @returns {string[]}
 */
function filesUnder(path) {
  if (!statSync(path).isDirectory()) return [path];
  return readdirSync(path).flatMap((name) =>
    made.has(join(path, name)) ? [] : filesUnder(join(path, name)),
  );
}
