// @ts-check
// CPU time from an empty tab to the sign-in form on a device that has never seen the app.
import { startBesideHand } from '../measure.mjs';

/** @param {import('../stage.mjs').Stage} stage */
export default async function (stage) {
  const first = await startBesideHand(async () => (await stage.device()).newPage(), {
    address: '/',
    byHand: new URL('sign-in.html', import.meta.url),
    selector: 'input[type=password]',
  });
  return [{ what: 'First visit to the sign-in form', ...first, limit: 7 }];
}
