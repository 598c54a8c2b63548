import type { SignInResult } from '#core/account/sign-in-records';
import { refusalOf, signsIn } from './sign-in-reply';

describe('sign-in replies', () => {
  it.each<[SignInResult | null, boolean]>([
    [{ Code: '0', Token: 't' }, true],
    [{ Code: '20', Token: 't' }, true],
    [{ Code: '21', Token: 't' }, true],
    [{ Code: '0' }, false],
    [{ Code: '1', Token: 't' }, false],
    [{ Token: 't' }, false],
    [null, false],
  ])('%j signs in: %s', (reply, accepted) => {
    expect(signsIn(reply)).toBe(accepted);
  });

  it.each<[SignInResult | null, string]>([
    [{ Code: '10', Message: 'outer', Error: { Code: '10', Message: 'inner' } }, 'outer'],
    [{ Code: '1', Message: 'outer', Error: { Code: '10', Message: 'inner' } }, 'inner'],
    [{ Code: '1', Error: { Code: '1', Message: 'inner' } }, ''],
    [{ Code: '1', Message: 'outer' }, 'outer'],
    [null, ''],
  ])('%j is refused with "%s"', (reply, text) => {
    expect(refusalOf(reply)).toBe(text);
  });
});
