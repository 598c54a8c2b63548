// `npm start`: the app and a demo organisation to try it with, on one port.
import { buildApp } from './app-build.mjs';
import { portForPeople, startOrganisation } from './demo-organisation.mjs';
import { installPackages } from './packages.mjs';

const port = await portForPeople();
await installPackages();
await buildApp();
startOrganisation(port).once('exit', (code) => process.exit(code ?? 0));
