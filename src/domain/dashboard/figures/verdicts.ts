import { ResponseCode } from '#core/constants/response-code';
import { answered, hasCode, RefusedError } from '#core/functions/reply-codes';
import type { CustomMessage, ServiceResponse } from '#core/models/service-response';
import type { ZeroStateData } from '#shared/ui/zero-state/zero-state.component';

/** Whether the service says that there is nothing to show. */
export function isZeroState(reply: ServiceResponse): boolean {
  return hasCode(reply, ResponseCode.ZERO_STATE);
}

/** A part of a reply that a widget can't do without; it throws when that is missing. */
export function needed<T>(reply: ServiceResponse, part: T | null | undefined): T {
  if (part === null || part === undefined) throw new RefusedError(reply);
  return part;
}

/** A list that the service may leave out when it is empty; it throws when an error has come in its place. */
export function listed<T>(reply: ServiceResponse, list: T[] | null | undefined): T[] {
  if (list) return list;
  const isEmpty = isZeroState(answered({ ...reply, list }, 'list'));
  if (reply.Error?.Message && !isEmpty) throw new RefusedError(reply);
  return [];
}

/** A zero state in the service's own words, where it sent some. */
export function worded(
  zeroState: ZeroStateData,
  message: CustomMessage | undefined,
): ZeroStateData {
  return message ? { ...zeroState, title: message.Title, body: message.Body } : zeroState;
}
