import type { SignInResult } from '#core/account/sign-in-records';
import type { SignedInUser } from '#domain/session/user-record';

/** A sign-in that the service has accepted, whichever way it came. */
export interface AcceptedSignIn {
  readonly reply: SignInResult;
  readonly user: SignedInUser;
  /** The user comes from the agent portal. */
  readonly fromPelwick: boolean;
  /** The language that the device stores for the sign-in pages; when absent, the stored one stays. */
  readonly dictionary?: number;
}
