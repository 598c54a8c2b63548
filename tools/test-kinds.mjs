// @ts-check
import { readFileSync } from 'node:fs';

const ng = 'node_modules/@angular/cli/bin/ng.js';
const eslint = 'node_modules/eslint/bin/eslint.js';
const tsc = 'node_modules/typescript/bin/tsc';
const vitest = 'node_modules/vitest/vitest.mjs';
const playwright = 'node_modules/@playwright/test/cli.js';
const sweep = [playwright, 'test', '--config=playwright.sweep.config.ts'];
const webkit = [playwright, 'test', '--config=playwright.webkit.config.ts'];

/**
 * The commands of a kind of check, which run in parallel. `settled`: unchanged files can't change its outcome.
 * @typedef {{ commands: string[][], settled?: true }} Kind
 */

/** @type {Record<string, Kind>} */
export const kinds = {
  format: {
    settled: true,
    commands: [['node_modules/prettier/bin/prettier.cjs', '--check', '--log-level=warn', '.']],
  },
  // One process for each TypeScript project, since loading its types takes the most time.
  lint: {
    settled: true,
    commands: [
      [eslint, 'src', '--max-warnings=0', '--ignore-pattern=**/*.spec.ts'],
      [eslint, 'src/**/*.spec.ts', '--max-warnings=0'],
      [eslint, '.', '--max-warnings=0', '--ignore-pattern=src/'],
    ],
  },
  types: {
    settled: true,
    commands: ['app', 'spec', 'e2e'].map((part) => [
      tsc,
      '-p',
      `tsconfig.${part}.json`,
      '--noEmit',
    ]),
  },
  build: { commands: [['tools/build.mjs', '--for-tests']] },
  unit: {
    commands: [
      [ng, 'test', '--watch=false'],
      [vitest, 'run', '--globals', 'demo'],
    ],
  },
  browser: { commands: [[playwright, 'test']] },
  // Every screen as every user, and under every failure. It takes long, so it only runs on request.
  sweep: { commands: [sweep] },
  // The main flow in the engine of Safari, before a release.
  webkit: { commands: [webkit] },
};

/** The order of a whole run; the kinds of one row run in parallel. */
export const rows = [['format', 'lint', 'types', 'build'], ['unit'], ['browser']];

/**
 * The command for one test file.
 * @param {string} file
 */
export function commandFor(file) {
  if (file.startsWith('src/'))
    return needsTestBed(file)
      ? [ng, 'test', '--watch=false', `--include=${file}`]
      : [vitest, 'run', '--config=vitest-plain.config.ts', file];
  if (file.startsWith('e2e/sweep/')) return [...sweep, file];
  if (file.startsWith('e2e/webkit/')) return [...webkit, file];
  if (file.startsWith('e2e/')) return [playwright, 'test', file];
  return [vitest, 'run', '--globals', file];
}

/**
 * Such a test goes through Angular's build, which takes longer than the test. The others don't.
 * @param {string} file
 */
function needsTestBed(file) {
  return readFileSync(file, 'utf8').includes('@angular/core/testing');
}
