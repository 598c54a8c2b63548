// @ts-check
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { stripVTControlCharacters } from 'node:util';
import { fingerprint } from './fingerprint.mjs';
import { startNode } from './node-process.mjs';
import { kinds } from './test-kinds.mjs';

const passes = 'node_modules/.cache/norvale';
const tests = { passed: 0, failed: 0 };

/**
 * Runs the kinds row by row, and ends at the first that fails.
 * @param {string[][]} rows
 */
export async function runAll(rows) {
  const files = fingerprint(['.']);
  for (const row of rows) {
    console.log(`Running ${row.join(', ')} …`);
    await Promise.all(row.map((name) => runKind(name, files)));
  }
  sayCounts();
}

/**
 * @param {string} name
 * @param {string} files the shared start of all their names
 */
async function runKind(name, files) {
  const stamp = `${passes}/${name}`;
  const settled = kinds[name]?.settled;
  if (settled && existsSync(stamp) && readFileSync(stamp, 'utf8') === files)
    return console.log(`  ${name}: passed before, and no file has changed since`);

  const start = Date.now();
  const results = await Promise.all((kinds[name]?.commands ?? []).map(capture));
  for (const { output } of results) count(output);
  if (results.some(({ failed }) => failed)) fail(name, results);
  console.log(`  ${name}: passed in ${Math.round((Date.now() - start) / 1000)} s`);
  for (const { output } of results) tellFlaky(output);
  if (!settled) return;
  mkdirSync(passes, { recursive: true });
  writeFileSync(stamp, files);
}

/**
 * @param {string[]} command
 * @returns {Promise<{ failed: boolean, output: string }>}
 */
function capture([script = '', ...args]) {
  return new Promise((resolve) => {
    const child = startNode(script, args, { silent: true });
    let output = '';
    child.stdout?.on('data', (text) => (output += text));
    child.stderr?.on('data', (text) => (output += text));
    child.once('close', (code) => resolve({ failed: code !== 0, output }));
  });
}

/**
 * Adds what the test runners say at their end, such as "Tests  1 failed | 12 passed (13)" or "12 passed (3.1s)".
 * @param {string} output
 */
function count(output) {
  const lines = stripVTControlCharacters(output).split('\n');
  for (const line of lines.filter((text) => /^\s*(Tests\s|\d+ (passed|failed)\b)/.test(text))) {
    tests.passed += Number(/(\d+) passed/.exec(line)?.[1] ?? 0);
    tests.failed += Number(/(\d+) failed/.exec(line)?.[1] ?? 0);
  }
}

/**
 * Prints the browser tests that passed only on their second try.
 * @param {string} output
 */
function tellFlaky(output) {
  const [flaky] = /^ +\d+ flaky\n( {4}.*\n)+/m.exec(stripVTControlCharacters(output)) ?? [];
  if (flaky) console.log(flaky.trimEnd());
}

/**
 * Ends the whole run, including the kinds that run in parallel with this one.
 * @param {string} name
 * @param {{ failed: boolean, output: string }[]} results
 */
function fail(name, results) {
  for (const { failed, output } of results) if (failed) console.log(`\n${output.trim()}`);
  console.log(`\nFailed: ${name}. To run it alone: npm test -- ${name}\n`);
  tests.failed ||= 1;
  sayCounts();
  process.exit(1);
}

/** The last line, which the build server reads. */
function sayCounts() {
  console.log(`${tests.passed} passed, ${tests.failed} failed`);
}
