// @ts-check
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';

/** The folders that the commands create at the root. */
const made = new Set(
  'node_modules dist .git .angular coverage android ios test-results playwright-report'.split(' '),
);

/**
 * A hash of the names and contents of all files under the given paths, regardless of their dates.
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
