import { ResponseCode } from '#core/constants/response-code';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { sameId } from './ids';
import { isNested } from './same-data';

/** Whether a reply, or its `Error`, has one of these codes. The service sends a code as a text or as a number. */
export function hasCode<R extends { Code?: Id }>(
  reply: R | null | undefined,
  ...codes: readonly Id[]
): reply is R & { Code: Id } {
  return codes.some((code) => sameId(reply?.Code, code));
}

/** Whether the service refuses the sign-in itself: a wrong one, or one that has expired. */
export function refusesSignIn(reply: ServiceResponse | null | undefined): boolean {
  return [reply, reply?.Error].some((part) => hasCode(part, ResponseCode.AUTH_FAIL));
}

/** Whether the service refuses a star or a bookmark. Unlike other changes, these are made after an empty reply, too. */
export function refusesMark(reply: ServiceResponse | null): boolean {
  return !!reply?.Error || hasCode(reply, ResponseCode.FAIL, ResponseCode.AUTH_FAIL);
}

/** Thrown for a reply that the service has refused. */
export class RefusedError extends Error {
  constructor(readonly reply: ServiceResponse | null | undefined) {
    super(reply?.Error?.Message || reply?.Message);
  }
}

/**
 * Whether a reply brings what a load asked for: it has code "0", or records and neither a code nor an error. Not for a
 * change, which has only been made if the service says so.
 */
export function isAccepted(reply: ServiceResponse | null | undefined): boolean {
  const { Code, Error } = reply ?? {};
  const isUnjudged = !Code && !Error?.Code && !Error?.Message;
  return (
    hasCode(reply, ResponseCode.PASS) || (isUnjudged && Object.values(reply ?? {}).some(isNested))
  );
}

/**
 * The reply, with code "0", if it `isAccepted`; else it throws, so that a refusal fails a load, just as a missing reply
 * does.
 */
export function accepted<R extends ServiceResponse>(reply: R): R {
  if (!isAccepted(reply)) throw new RefusedError(reply);
  return { ...reply, Code: ResponseCode.PASS };
}

/** The same for a reply that may also say "2": there is nothing to show. */
export function answered<R extends ServiceResponse>(reply: R): R {
  return hasCode(reply, ResponseCode.ZERO_STATE) ? reply : accepted(reply);
}

/** The service's own words for a failure, where it was a refusal. */
export function refusalText(error: unknown): string | undefined {
  return (error instanceof RefusedError && error.message) || undefined;
}
