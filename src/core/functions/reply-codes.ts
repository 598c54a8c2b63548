import { ResponseCode } from '#core/constants/response-code';
import type { Id } from '#core/models/id';
import type { ServiceResponse } from '#core/models/service-response';
import { sameId } from './ids';
import { isNested } from './same-data';

/** The fields of every reply. */
const ENVELOPE = new Set('Code Message Error CustomMessages CustomMessage Result'.split(' '));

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

/**
 * Some endpoints say only in their `Error` that there is nothing to show. The reply itself then says it too, as all
 * others do, in the same words. A code of its own stays: it may refuse a change, or ask for a second factor.
 */
export function readZeroState(reply: ServiceResponse | null): void {
  if (!hasCode(reply?.Error, ResponseCode.ZERO_STATE) || (reply.Code ?? '') !== '') return;
  const { Message, CustomMessage } = reply.Error;
  reply.Code = ResponseCode.ZERO_STATE;
  reply.Message ||= Message;
  reply.CustomMessage ??= CustomMessage;
}

/** Whether the service refuses a star or a bookmark. Unlike other changes, these are made after an empty reply, too. */
export function refusesMark(reply: ServiceResponse | null): boolean {
  return !!reply?.Error || hasCode(reply, ResponseCode.FAIL, ResponseCode.AUTH_FAIL);
}

/** Thrown for a reply that the service has refused. */
export class RefusedError extends Error {
  constructor(readonly reply: ServiceResponse | null | undefined) {
    // A null would become the text "null".
    super(reply?.Error?.Message || reply?.Message || '');
  }
}

/**
 * Whether a reply brings what a load asked for: it has code "0", or records and neither a code nor an error. Not for a
 * change, which has only been made if the service says so.
 */
export function isAccepted(reply: ServiceResponse | null | undefined): boolean {
  return (
    hasCode(reply, ResponseCode.PASS) || (isUnjudged(reply) && contentOf(reply).some(isNested))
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

/**
 * The same for a reply with lists, which may also say "2": there is nothing to show. When it has neither a code nor a
 * message, null in place of the `list` says so, too; where none is named, in place of anything. The `list` is then empty;
 * one that a success leaves out stays so.
 */
export function answered<R extends ServiceResponse>(reply: R, list?: keyof R): R {
  const none = list && { [list]: [] };
  // Beside another code, only the `Error` says so.
  if ([reply, reply?.Error].some((part) => hasCode(part, ResponseCode.ZERO_STATE)))
    return { ...reply, ...none, Code: ResponseCode.ZERO_STATE };
  const content = list ? [reply?.[list]] : contentOf(reply);
  if (!content.includes(null)) return accepted(reply);
  const isUntold = isUnjudged(reply) && !reply.Message && !reply.Error?.CustomMessages?.length;
  return { ...(isUntold ? reply : accepted(reply)), ...none, Code: ResponseCode.PASS };
}

/** What a reply has beside the fields of every reply. */
function contentOf(reply: ServiceResponse | null | undefined): unknown[] {
  const own = Object.entries(reply ?? {}).filter(([name]) => !ENVELOPE.has(name));
  return own.map(([, value]): unknown => value);
}

/** Whether nothing says how the request went. */
function isUnjudged(reply: ServiceResponse | null | undefined): boolean {
  const { Code, Error, Result } = reply ?? {};
  return !Code && !Error?.Code && !Error?.Message && Result !== ResponseCode.fail;
}

/** The service's own words for a failure, where it was a refusal. */
export function refusalText(error: unknown): string | undefined {
  return (error instanceof RefusedError && error.message) || undefined;
}
