import { DestroyRef, inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode, RefusedError, refusalText } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';

/** For a page that checks the reply's code itself. */
export interface EveryReply<Reply, Args extends unknown[]> {
  onReply: (reply: Reply, ...args: Args) => unknown;
  /** There was no reply, or the request threw. Without it an alert shows why, or the general text. */
  onError?: (error: unknown, ...args: Args) => unknown;
}

/** For a page that goes on only after code "0". */
export interface AcceptedReply<Reply, Args extends unknown[]> {
  onAccepted?: (reply: Reply, ...args: Args) => unknown;
  /** There was another code, or no reply. Without it an alert shows the service's message. */
  onRefused?: (reply: Reply | undefined, ...args: Args) => unknown;
}

/**
 * Returns the function that sends a request which changes data: under the loader, and one at a time: a call before the
 * last one's handler has ended does nothing. The handlers run even when the page has gone, since the change was made
 * all the same: navigate in them by `pageNavigator()`. Call it in an injection context.
 */
export function send<Reply, Args extends unknown[] = []>(
  request: (...args: Args) => Promise<Reply>,
  handlers: NoInfer<EveryReply<Reply, Args>>,
): (...args: Args) => Promise<void>;
export function send<Reply extends ServiceResponse, Args extends unknown[] = []>(
  request: (...args: Args) => Promise<Reply>,
  handlers?: NoInfer<AcceptedReply<Reply, Args>>,
): (...args: Args) => Promise<void>;
export function send<Args extends unknown[]>(
  request: (...args: Args) => Promise<ServiceResponse>,
  handlers: EveryReply<ServiceResponse, Args> | AcceptedReply<ServiceResponse, Args> = {},
): (...args: Args) => Promise<void> {
  const loading = inject(LoadingService);
  const alerts = inject(NotificationService);
  const page = inject(DestroyRef);
  const { onReply, onError = (error: unknown) => alerts.showError(refusalText(error)) } =
    'onReply' in handlers ? handlers : judgeByCode(handlers, alerts);

  return oneAtATime((...args: Args) =>
    loading.during(request(...args), page).then(
      (reply) => onReply(reply, ...args),
      (error: unknown) => onError(error, ...args),
    ),
  );
}

function judgeByCode<Args extends unknown[]>(
  { onAccepted, onRefused }: AcceptedReply<ServiceResponse, Args>,
  alerts: NotificationService,
): EveryReply<ServiceResponse, Args> {
  const refuse = (reply: ServiceResponse | undefined, args: Args) =>
    onRefused
      ? onRefused(reply, ...args)
      : alerts.showError(reply?.Error?.Message || reply?.Message);
  return {
    onReply: (reply, ...args) =>
      hasCode(reply, ResponseCode.PASS) ? onAccepted?.(reply, ...args) : refuse(reply, args),
    onError: (error, ...args) =>
      refuse((error instanceof RefusedError && error.reply) || undefined, args),
  };
}
