import { HttpErrorResponse } from '@angular/common/http';
import { DestroyRef, inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { hasCode, RefusedError, refusalText } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';

const MAY_EXIST = 'There was no reply to the last try, but it may have worked. Try once more?';

/** What a request does to records that other screens show. */
export interface RecordChange<Args extends unknown[]> {
  /**
   * Tells the event bus what the request changes. It runs when the service has accepted it, and after every failure but
   * a refusal: the change may have been made, though no reply came.
   */
  announce?: (...args: Args) => unknown;
  /**
   * Whether the request makes something new that the service would accept twice, such as a note. If it was sent and no
   * reply came, that may exist already: the next call asks before it sends.
   */
  creates?: (...args: Args) => boolean;
}

/** For a page that checks the reply's code itself. */
export interface EveryReply<Reply, Args extends unknown[]> extends RecordChange<Args> {
  onReply: (reply: Reply, ...args: Args) => unknown;
  /** There was no reply, or the request threw. Without it an alert shows why, or the general text. */
  onError?: (error: unknown, ...args: Args) => unknown;
}

/** For a page that goes on only after code "0". */
export interface AcceptedReply<Reply, Args extends unknown[]> extends RecordChange<Args> {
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

  const { announce, creates } = handlers;
  let mayExist = false;

  return oneAtATime(async (...args: Args) => {
    if (mayExist && !(await alerts.confirm({ message: MAY_EXIST }))) return;
    // Not by `Network`: on Android that says no also where Google can't be reached, though requests may pass.
    const isSent = navigator.onLine;
    if (isSent) mayExist = false;
    await loading.during(request(...args), page).then(
      (reply) => {
        if (hasCode(reply, ResponseCode.PASS)) announce?.(...args);
        return onReply(reply, ...args);
      },
      (error: unknown) => {
        if (isSent && isLost(error) && creates?.(...args)) mayExist = true;
        if (!(error instanceof RefusedError)) announce?.(...args);
        return onError(error, ...args);
      },
    );
  });
}

/**
 * Whether nobody knows if the service has done it: no reply came, or only a gateway's that it got none (502, 504). After
 * any other HTTP error the service has at least said that it failed.
 */
function isLost(error: unknown): boolean {
  return error instanceof HttpErrorResponse && [0, 502, 504].includes(error.status);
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
