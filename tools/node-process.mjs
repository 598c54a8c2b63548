// @ts-check
import { fork } from 'node:child_process';

// A kill of npm reaches only the shell between npm and this process. So this process ends when that one does, with
// everything that it has started.
const parent = process.ppid;
if (process.env['npm_lifecycle_event'])
  setInterval(() => process.ppid === parent || process.exit(), 500).unref();

/**
 * Starts a script in a Node process that ends with this one, however that ends.
 * @param {string} script
 * @param {string[]} args
 * @param {{ env?: NodeJS.ProcessEnv, silent?: boolean, execArgv?: string[] }} options `silent` pipes the output.
 */
export function startNode(script, args = [], { env, silent, execArgv = [] } = {}) {
  return fork(script, args, {
    env: { ...process.env, ...env },
    execArgv: ['--import', './tools/end-with-parent.mjs', ...execArgv],
    silent,
  });
}

/**
 * Runs a script to its end and gives its exit code.
 * @param {string} script
 * @param {string[]} args
 * @param {NodeJS.ProcessEnv} [env]
 * @returns {Promise<number>}
 */
export function runNode(script, args = [], env) {
  return new Promise((resolve) =>
    startNode(script, args, { env }).once('exit', (code) => resolve(code ?? 1)),
  );
}
