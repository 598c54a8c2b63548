import { inject } from '@angular/core';
import { ResponseCode } from '#core/constants/response-code';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';

/** Returns the function that tells the user whether a report was sent. Call it in an injection context. */
export function sentReportAlert(): (reply?: ServiceResponse) => Promise<void> {
  const alerts = inject(NotificationService);
  const globals = inject(GlobalService);
  const text = inject(TranslationService).translate;

  return (reply) => {
    if (!hasCode(reply, ResponseCode.PASS))
      return alerts.showAlertAsync(text('lbl_Fail'), reply?.Message ?? '');
    const address = globals.User?.UserName ?? '';
    const message = `${text('txt_DynamicReportSendA')} ${address}${text('txt_DynamicReportSendB')}`;
    return alerts.showAlertAsync(text('lbl_Success'), message);
  };
}
