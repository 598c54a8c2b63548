import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { ResponseCode } from '#core/constants/response-code';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { NotificationSettings } from '#core/models/user-record';

/** Saves which projects send the user no notices. */
@Injectable({ providedIn: 'root' })
export class NoticeProjects {
  private readonly account = inject(AuthService);
  private readonly loading = inject(LoadingService);
  private readonly notifications = inject(NotificationService);

  /** Whether that worked; a refusal is shown to the user. */
  async save(settings: NotificationSettings): Promise<boolean> {
    const request = firstValueFrom(this.account.setnotificationsetting(settings));
    const reply = await this.loading.during(request);
    if (hasCode(reply, ResponseCode.PASS)) return true;
    void this.notifications.showError(reply.Message);
    return false;
  }
}
