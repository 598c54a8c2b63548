// `npm run dev`: the app with live reload, and a demo organisation that restarts when its files change.
import { watch } from 'node:fs';
import { generateFiles } from './app-build.mjs';
import { freePort, portForPeople, startOrganisation } from './demo-organisation.mjs';
import { startNode } from './node-process.mjs';
import { installPackages } from './packages.mjs';

const port = await portForPeople();
await installPackages();
await generateFiles();

const organisationPort = await freePort();
let organisation = startBehindApp();
let restart;
watch('demo', { recursive: true }, () => {
  clearTimeout(restart);
  restart = setTimeout(restartOrganisation, 100);
});

/** People reach the organisation through the app's port, so that is the address it has to print. */
function startBehindApp() {
  const started = startOrganisation(organisationPort, { silent: true });
  started.stdout.on('data', (text) =>
    process.stdout.write(String(text).replaceAll(`:${organisationPort}`, `:${port}`)),
  );
  started.stderr.pipe(process.stderr);
  return started;
}

function restartOrganisation() {
  const startAgain = () => (organisation = startBehindApp());
  if (organisation.exitCode !== null || organisation.signalCode) return startAgain();
  organisation.once('exit', startAgain).kill();
}

const host = process.env.HOST ?? 'localhost';
startNode('node_modules/@angular/cli/bin/ng.js', ['serve', `--port=${port}`, `--host=${host}`], {
  env: { ORGANISATION_PORT: String(organisationPort) },
}).once('exit', (code) => process.exit(code ?? 0));
