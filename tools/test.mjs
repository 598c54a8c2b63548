// @ts-check
// `npm test` checks everything, `npm test -- lint` one kind, `npm test -- src/….spec.ts` one test file.
import { existsSync } from 'node:fs';
import { buildApp, generateFiles } from './app-build.mjs';
import { installChromium } from './chromium.mjs';
import { runNode } from './node-process.mjs';
import { installPackages } from './packages.mjs';
import { commandFor, kinds, rows } from './test-kinds.mjs';
import { runAll } from './test-run.mjs';
import { installWebKit } from './webkit.mjs';

const choice = process.argv[2]?.replaceAll('\\', '/').replace(/^\.\//, '');
if (choice && !kinds[choice] && !existsSync(choice)) {
  console.error(`"${choice}" is neither a test file nor one of: ${Object.keys(kinds).join(', ')}.`);
  process.exit(1);
}

const inWebKit = /^(webkit$|e2e\/webkit\/)/.test(choice ?? '');
const inBrowser = inWebKit || /^(browser$|sweep$|e2e\/)/.test(choice ?? '');

await installPackages();
if (inWebKit) await installWebKit();
else if (!choice || inBrowser) await installChromium();
if (choice) await runOne(choice);
else {
  await generateFiles();
  await runAll(rows);
}

/**
 * With the tool's own output, unbuffered. Tools that print their progress run one after the other.
 * @param {string} kindOrFile
 */
async function runOne(kindOrFile) {
  const { commands, settled } = kinds[kindOrFile] ?? { commands: [commandFor(kindOrFile)] };
  if (inBrowser) await buildApp({ forTests: true });
  else await generateFiles();
  /** @param {string[]} command */
  const run = async ([script = '', ...args]) => {
    if (await runNode(script, [...args, ...process.argv.slice(3)])) process.exitCode = 1;
  };
  if (settled) await Promise.all(commands.map(run));
  else for (const command of commands) await run(command);
}
