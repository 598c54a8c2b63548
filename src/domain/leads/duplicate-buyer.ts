import { inject } from '@angular/core';
import { ResponseCode } from '../../core/constants/response-code';
import { NotificationService } from '../../core/feedback/notification.service';
import { hasCode } from '../../core/functions/reply-codes';
import type { ServiceResponse } from '../../core/models/service-response';
import { TranslationService } from '../../core/translation/translation.service';
import { send } from '../../shared/page/send';

/**
 * Returns the function that saves a buyer, as `send` does. When the service knows the buyer already, it asks the user
 * and sends again; from their yes on, `request` is told that a duplicate is meant. Call it in an injection context.
 */
export function sendBuyer<Reply extends ServiceResponse, Args extends unknown[] = []>(
  request: (duplicateAccepted: boolean, ...args: Args) => Promise<Reply>,
  onReply: (reply: Reply) => unknown,
): (...args: Args) => Promise<void> {
  const alerts = inject(NotificationService);
  const translation = inject(TranslationService);
  let duplicateAccepted = false;

  const ask = ({ Message }: Reply, args: Args) =>
    alerts.ConfirmAsync(translation.translate('lbl_Error'), Message ?? '', () => {
      duplicateAccepted = true;
      void save(...args);
    });
  const save = send<Reply, Args>((...args) => request(duplicateAccepted, ...args), {
    // Not awaited: a yes that comes while the question still fades in must find `save` free.
    onReply: (reply, ...args) =>
      hasCode(reply, ResponseCode.DuplicateBuyerFound) ? void ask(reply, args) : onReply(reply),
  });
  return save;
}
