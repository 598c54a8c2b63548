// `npm run build`: the production build, for the demo organisation, a web server or the native shell.
// With `--for-tests` the one that the browser tests open.
import { buildApp } from './app-build.mjs';
import { installPackages } from './packages.mjs';

await installPackages();
const forTests = process.argv.includes('--for-tests');
await buildApp({ forTests });
console.log(`The app is in dist/${forTests ? 'e2e' : 'norvale'}/browser.`);
