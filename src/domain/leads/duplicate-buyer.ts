import { inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { TranslationService } from '#core/translation/translation.service';
import { type RecordChange, send } from '#shared/page/send';

/** The user's answer about a buyer whom the service already knows; empty until it was asked for. */
export interface DuplicateAnswer<Reply> {
  /** The user has confirmed the buyer. */
  isMeant?: boolean;
  /** The reply that asked. */
  question?: Reply;
}

/** How a form asks about a buyer whom the service already knows. */
export interface DuplicateOptions<Args extends unknown[]> extends RecordChange<Args> {
  /** Identifies the buyers. When it changes, the user's answer no longer applies. */
  personOf: (...args: Args) => string;
  /** The key of the question's title. */
  title?: string;
  /** Only the text "100" means a duplicate, not the number. */
  textCodeOnly?: boolean;
  /** There was no reply. Without it the general error alert shows. */
  onError?: (error: unknown, ...args: Args) => unknown;
}

/**
 * Returns the function that saves a buyer, as `send` does. When the service knows the buyer already, it asks the user
 * and sends again; `request` gets the answer as long as the form is about the same person. Call it in an injection
 * context.
 */
export function sendBuyer<Reply extends ServiceResponse, Args extends unknown[] = []>(
  request: (answer: DuplicateAnswer<Reply>, ...args: Args) => Promise<Reply>,
  onReply: (reply: Reply) => unknown,
  {
    personOf,
    title = 'lbl_Error',
    textCodeOnly,
    onError,
    ...change
  }: NoInfer<DuplicateOptions<Args>>,
): (...args: Args) => Promise<void> {
  const alerts = inject(NotificationService);
  const translation = inject(TranslationService);
  let answered: (DuplicateAnswer<Reply> & { person: string }) | undefined;

  const isDuplicate = (reply: Reply) =>
    hasCode(reply, ResponseCode.DuplicateBuyerFound) &&
    (!textCodeOnly || typeof reply.Code === 'string');
  const ask = async (question: Reply, args: Args) => {
    const person = personOf(...args);
    const isMeant = await alerts.confirm({
      header: translation.translate(title),
      message: question.Message,
    });
    answered = { person, isMeant, question };
    if (isMeant) await save(...args);
  };
  const save: (...args: Args) => Promise<void> = send<Reply, Args>(
    (...args) => request(answered?.person === personOf(...args) ? answered : {}, ...args),
    {
      ...change,
      // Not awaited: `save` must be free again if the user says yes while the question is still fading in.
      onReply: (reply: Reply, ...args: Args) =>
        isDuplicate(reply) ? void ask(reply, args) : onReply(reply),
      onError,
    },
  );
  return save;
}
