import type { SignInResult } from '#core/account/sign-in-records';
import { ResponseCode } from '#core/constants/response-code';
import { hasCode } from '#core/functions/reply-codes';

/** Whether a sign-in with this code is good only with a second factor. */
export function owesSecondFactor(
  Code: string | undefined,
): Code is typeof ResponseCode.TWOFA_SETUP | typeof ResponseCode.TWOFA_OTP {
  return hasCode({ Code }, ResponseCode.TWOFA_SETUP, ResponseCode.TWOFA_OTP);
}

/** A reply that signs the user in. */
export type AcceptedReply = SignInResult & { Token: string };

/** Whether a reply signs the user in, even if a second factor is still owed. */
export function signsIn(reply: SignInResult | null): reply is AcceptedReply {
  return !!reply?.Token && (hasCode(reply, ResponseCode.PASS) || owesSecondFactor(reply.Code));
}

/** Why a sign-in with a password was refused; empty when the service doesn't say. */
export function refusalOf(reply: SignInResult | null): string {
  const { Message, Error: error } = reply ?? {};
  const speaksOfSignIn =
    !hasCode(reply, ResponseCode.AUTH_FAIL) && hasCode(error, ResponseCode.AUTH_FAIL);
  return (speaksOfSignIn ? error.Message : Message) ?? '';
}

/** What the body of a failed request says; empty when it says nothing. */
export function failureOf(failure: unknown): string {
  const { error } = (failure ?? {}) as { error?: SignInResult | null };
  return error?.Error?.Message ?? '';
}
