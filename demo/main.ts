import { PASSWORD, PIN, PORTAL_TOKEN } from './records/people';
import { BUYERS_HOST, Demo } from './server/demo';

const port = Number(process.env['PORT'] ?? 8100);
const quiet = process.env['QUIET'] === '1';

/** What a newcomer needs to get in. */
function welcome(at: number, demo: Demo): void {
  console.log(`Norvale is at http://localhost:${at} (service: /820/api/)`);
  if (quiet) return;
  console.log(`Password for everybody: ${PASSWORD}      Two-factor code: ${PIN}\n`);
  for (const { signIn, about } of demo.world.people.shown)
    console.log(`  ${signIn.padEnd(17)} ${about}`);
  console.log(`\nPortal: add ?access_token=${PORTAL_TOKEN} to the app's address`);
  console.log(`What buyers see, without a sign-in: http://${BUYERS_HOST}:${at}`);
}

const demo = new Demo({
  port,
  host: process.env['HOST'] || '127.0.0.1',
  control: process.env['CONTROL'] === '1',
  onFault: quiet ? undefined : (fault) => console.warn(`Not in the contract: ${fault}`),
});
demo.start().then(
  (at) => welcome(at, demo),
  (error: NodeJS.ErrnoException) => {
    const taken = error.code === 'EADDRINUSE';
    console.error(
      taken
        ? `Port ${port} is in use. Choose another one with PORT=….`
        : `The demo can't start: ${error.message}`,
    );
    process.exit(1);
  },
);
