import { upgradeInsecureRequests } from '#app/start/secure-requests';
import { showStartFailure } from '#app/start/start-failure';
import { takeStartLink } from '#app/start/start-link';
import { loadRunTimeSettings } from '#core/environment/run-time-settings';
import { start } from './start';

// First of all, so that no request and no script from elsewhere sees the token in the address.
const startLink = takeStartLink();
upgradeInsecureRequests();

// The settings come after all files are loaded: read `environment` where a value is used, never while a file loads.
void waitForSettings().then(() => start(startLink));

function waitForSettings(): Promise<void> {
  return loadRunTimeSettings().catch((error: unknown) => {
    // For whoever wrote the file: a missing comma looks like a lost connection to the user.
    // eslint-disable-next-line no-console
    console.error('settings.json', error);
    return showStartFailure().then(waitForSettings);
  });
}
