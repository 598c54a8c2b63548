import type { LeadAction } from '#core/constants/lead-codes';
import { ResponseCode } from '#core/constants/response-code';
import { hasCode } from '#core/functions/reply-codes';
import type { CustomMessageItem, ServiceResponse } from '#core/models/service-response';
import type { Lead } from '../lead';
import { blockingMessage, type LeadChange, leadChanges, wordedMessage } from './lead-changes';

/** A change that the user has started. */
export interface StartedChange {
  change: LeadChange;
  kind: LeadAction;
  leads: readonly Lead[];
}

/** What follows the check of a change. */
export type CheckVerdict =
  | { show: 'modal'; messages: readonly CustomMessageItem[] }
  | { show: 'warning' | 'deleteQuestion'; message: CustomMessageItem }
  | { show: 'error'; text?: string };

/** Reads the service's reply to the check of a change. */
export function verdictOf(reply: ServiceResponse, started: StartedChange): CheckVerdict {
  if (started.change === 'delete') return deleteVerdict(reply, started.leads.length);
  const { asks, kinds } = leadChanges[started.change];
  if (!hasCode(reply.Error, asks)) return { show: 'modal', messages: [] };
  const message = started.kind === kinds[0] && blockingMessage(reply);
  return message
    ? { show: 'warning', message }
    : { show: 'modal', messages: reply.Error.CustomMessages ?? [] };
}

function deleteVerdict(reply: ServiceResponse, leadCount: number): CheckVerdict {
  const { Error } = reply;
  const message = wordedMessage(reply);
  const isAsked = hasCode(Error, leadChanges.delete.asks);
  const isRefused = hasCode(Error, ResponseCode.FAIL) && !!message;
  if (!isAsked && !isRefused) return { show: 'error', text: Error?.Message };
  if (leadCount > 1) return { show: 'modal', messages: Error?.CustomMessages ?? [] };
  return { show: isAsked ? 'deleteQuestion' : 'warning', message: message ?? {} };
}
