import { renderSVG } from 'uqr';
import type { Reply } from '../contract/endpoint';
import type { Person } from '../records/people';

/** A refusal that says why, in both places where the app looks for it. */
export const refuse = (Message: string, Code = '1'): Reply => ({
  Code,
  Message,
  Error: { Code, Message },
});

/** Why a new password can't be taken: eight characters, of two kinds at least. */
export function passwordFault(password: string, again: string): string | undefined {
  const kinds = [/[a-z]/i, /\d/, /[^a-z\d]/i].filter((kind) => kind.test(password)).length;
  if (password.length < 8 || kinds < 2)
    return 'Use at least 8 characters, with letters, digits or signs mixed.';
  return password === again ? undefined : 'The two passwords differ.';
}

/** The QR code that sets an authenticator app up. The demo accepts only the code that it prints at its start. */
function scanCode(account: string, secret: string): string {
  const query = new URLSearchParams({ secret, issuer: 'Norvale' });
  const link = `otpauth://totp/${encodeURIComponent(account)}?${query.toString()}`;
  const svg = renderSVG(link, { border: 4 }).replace(
    '<svg',
    '<svg width="210" height="210" shape-rendering="crispEdges"',
  );
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
}

/** What an authenticator app needs to know about an account. */
export function twoFactorConfig({ signIn }: Person) {
  const secret = 'NORVALEDEMOKEYX72345ABCDEFGHIJKL';
  const account = `Norvale:${signIn}`;
  return {
    AccountName: account,
    AuthenticationManualCode: secret,
    AuthenticationBarCodeImage: scanCode(account, secret),
    KeyType: 'Time based',
  };
}
