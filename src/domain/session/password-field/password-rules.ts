/** A rule for passwords. */
export interface PasswordRule {
  readonly key: string;
  /** Key of the text that the user reads. */
  readonly text: string;
  /** One of the kinds of characters that `atleast-2` counts. */
  readonly isKind?: true;
  readonly meets: (password: string) => boolean;
}

const kinds: readonly PasswordRule[] = [
  { key: 'upper-lower', text: 'lbl_UpperOrLower', pattern: /[a-z]/i },
  { key: 'numeric', text: 'lbl_NumericChar', pattern: /[0-9]/ },
  { key: 'symbol', text: 'lbl_SpecialChars', pattern: /[~!@#$%^&*()_+]/ },
].map(({ pattern, ...rule }) => ({
  ...rule,
  isKind: true,
  meets: (password) => pattern.test(password),
}));

/** The rules in the order in which the user reads them. */
export const passwordRules: readonly PasswordRule[] = [
  { key: 'min-len', text: 'lbl_MinLength', meets: (password) => password.length >= 8 },
  {
    key: 'atleast-2',
    text: 'lbl_AtLeast2Types',
    meets: (password) => kinds.filter((kind) => kind.meets(password)).length >= 2,
  },
  ...kinds,
];

/** Whether a password is long and varied enough; no single kind of character is required. */
export function isGoodPassword(password: string): boolean {
  return passwordRules.every((rule) => rule.isKind || rule.meets(password));
}
