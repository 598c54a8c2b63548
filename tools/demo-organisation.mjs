// @ts-check
import { createServer } from 'node:net';
import { startNode } from './node-process.mjs';

/**
 * Starts the demo organisation, which serves the built app as well.
 * @param {number} port
 * @param {{ env?: NodeJS.ProcessEnv, silent?: boolean }} options
 */
export function startOrganisation(port, { env, silent } = {}) {
  return startNode('demo/main.ts', [], {
    env: { ...env, PORT: String(port) },
    silent,
    execArgv: ['--import', 'tsx'],
  });
}

/** The port that people open: PORT, or 8100. Ends with a clear message when something else uses it. */
export async function portForPeople() {
  const port = Number(process.env['PORT'] || 8100);
  if (await listenOnce(port)) return port;
  console.error(
    `Port ${port} is in use. End what runs there, or choose another with PORT=${port + 1}.`,
  );
  process.exit(1);
}

/** @returns {Promise<number>} a port that nothing uses */
export async function freePort() {
  return listenOnce(0);
}

/**
 * @param {number} port 0 for any
 * @returns {Promise<number>} the port, or 0 when it isn't free
 */
function listenOnce(port) {
  return new Promise((resolve) => {
    const server = createServer();
    server.once('error', () => resolve(0));
    server.listen(port, () => {
      const address = server.address();
      server.close(() => resolve(typeof address === 'object' && address ? address.port : 0));
    });
  });
}
