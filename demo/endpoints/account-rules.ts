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

/** A square pattern that stands for the code to scan; the demo's accepted code is printed at the start. */
function scanCode(secret: string): string {
  const cells = [...secret.repeat(14)].slice(0, 441);
  const dark = cells.flatMap((c, i) =>
    (c.charCodeAt(0) * (i + 7)) % 3 ? [] : [`M${i % 21} ${Math.floor(i / 21)}h1v1h-1z`],
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="210" height="210" viewBox="-1 -1 23 23"><path fill="#fff" d="M-1-1h23v23H-1z"/><path d="${dark.join('')}"/></svg>`;
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
}

/** What an authenticator app needs to know about an account. */
export function twoFactorConfig({ signIn }: Person) {
  const secret = 'NORV ALED EMOK EYX7 2345 ABCD';
  return {
    AccountName: `Norvale:${signIn}`,
    AuthenticationManualCode: secret,
    AuthenticationBarCodeImage: scanCode(secret),
    KeyType: 'Time based',
  };
}
