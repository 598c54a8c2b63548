import { inject } from '@angular/core';
import { CancelledError } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import { TranslationService } from '#core/translation/translation.service';
import { send } from '#shared/page/send';
import type { DocumentReply, UploadedDocument } from './slots';

/** The messages about the outcome of a request for a document, as translation keys, and who else learns of it. */
export interface DocumentOptions<Args extends unknown[]> {
  success?: string;
  failure?: string;
  /** Whether a refusal shows the service's own message, if there is one; true when absent. */
  showsRefusal?: () => boolean;
  /** Tells the event bus of the document: it is stored, or may be, since no reply came. */
  announce?: (...args: Args) => unknown;
  /** No reply came. The document may be stored all the same. */
  onLost?: () => unknown;
}

/**
 * Returns the function that stores a document, as `send` would, and tells the user the outcome, unless they have
 * cancelled it. `onStored` runs only when the reply names the document. Call it in an injection context.
 */
export function sendDocument<Args extends unknown[]>(
  request: (...args: Args) => Promise<DocumentReply>,
  onStored: NoInfer<(document: UploadedDocument & { Id: string }, ...args: Args) => unknown>,
  {
    success = 'mesg_SuccessUploadDocument',
    failure = 'mesg_FailToUploadDocument',
    showsRefusal,
    announce,
    onLost,
  }: NoInfer<DocumentOptions<Args>> = {},
): (...args: Args) => Promise<void> {
  const alerts = inject(NotificationService);
  const toasts = inject(ToastService);
  const translation = inject(TranslationService);
  const fail = (refusal?: string) =>
    alerts.showError((showsRefusal?.() !== false && refusal) || translation.translate(failure));

  return send<DocumentReply | null, Args>(request, {
    onReply: (reply, ...args) => {
      const document = reply?.Document;
      if (!document?.Id) return fail(reply?.Message);
      announce?.(...args);
      void toasts.presentToast(translation.translate(success));
      return onStored({ ...document, Id: document.Id }, ...args);
    },
    onError: (error, ...args) => {
      announce?.(...args);
      onLost?.();
      return error instanceof CancelledError ? undefined : fail();
    },
  });
}
