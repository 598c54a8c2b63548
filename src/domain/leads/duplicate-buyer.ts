import { inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';

/** Where a form differs from the lead form in how it asks about a buyer whom the service knows already. */
export interface DuplicateOptions<Reply, Args extends unknown[]> {
  /** The key of the question's title. */
  title?: string;
  /** Only the text "100" means a duplicate, not the number. */
  textCodeOnly?: boolean;
  /** Hears the answer before anything is sent again: for a form that goes on to other buyers, and keeps it itself. */
  onAnswer?: (isMeant: boolean, reply: Reply, ...args: Args) => void;
  /** No reply came. Without it the general error alert shows. */
  onError?: (error: unknown, ...args: Args) => unknown;
}

/**
 * Returns the function that saves a buyer, as `send` does. When the service knows the buyer already, it asks the user
 * and sends again; from their yes on, `request` is told that a duplicate is meant. Call it in an injection context.
 */
export function sendBuyer<Reply extends ServiceResponse, Args extends unknown[] = []>(
  request: (duplicateAccepted: boolean, ...args: Args) => Promise<Reply>,
  onReply: (reply: Reply) => unknown,
  options: NoInfer<DuplicateOptions<Reply, Args>> = {},
): (...args: Args) => Promise<void> {
  const alerts = inject(NotificationService);
  const translation = inject(TranslationService);
  const { title = 'lbl_Error', textCodeOnly, onAnswer, onError } = options;
  let duplicateAccepted = false;

  const isDuplicate = (reply: Reply) =>
    hasCode(reply, ResponseCode.DuplicateBuyerFound) &&
    (!textCodeOnly || typeof reply.Code === 'string');
  const ask = (reply: Reply, args: Args) =>
    alerts.ConfirmAsync(
      translation.translate(title),
      reply.Message ?? '',
      () => {
        duplicateAccepted = true;
        onAnswer?.(true, reply, ...args);
        void save(...args);
      },
      () => onAnswer?.(false, reply, ...args),
    );
  const save: (...args: Args) => Promise<void> = send<Reply, Args>(
    (...args) => request(duplicateAccepted, ...args),
    {
      // Not awaited: a yes that comes while the question still fades in must find `save` free.
      onReply: (reply: Reply, ...args: Args) =>
        isDuplicate(reply) ? void ask(reply, args) : onReply(reply),
      onError,
    },
  );
  return save;
}
