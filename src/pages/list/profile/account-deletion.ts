import { computed, inject, Injectable, signal } from '@angular/core';
import { ResponseCode } from '../../../core/constants/response-code';
import { StorageKey } from '../../../core/constants/storage-keys';
import { LoadingService } from '../../../core/feedback/loading.service';
import { ToastService } from '../../../core/feedback/toast.service';
import { oneAtATime } from '../../../core/functions/one-at-a-time';
import { GlobalService } from '../../../core/state/global.service';
import { TranslationService } from '../../../core/translation/translation.service';
import { EmailService } from '../../../domain/email/email.service';

/** Asks the organisation to delete the user's account. The device remembers where it has asked. */
@Injectable()
export class AccountDeletion {
  private readonly globals = inject(GlobalService);
  private readonly email = inject(EmailService);
  private readonly loading = inject(LoadingService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);

  private readonly sentTo = signal<readonly string[]>([]);
  /** The present organisation was asked already. */
  readonly deleteRequestSent = computed(() =>
    this.sentTo().includes(this.globals.User?.OrgName ?? ''),
  );

  constructor() {
    void this.read();
  }

  /** Sends the request. */
  readonly ask = oneAtATime(async () => {
    const organisation = this.globals.User?.OrgName;
    if (!organisation) return;
    void this.loading.showLoading();
    const reply = await this.email.sendEmailDeleteAccount().catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code !== ResponseCode.PASS) return this.toasts.presentErrorOrGenericMessage();
    await this.read();
    this.sentTo.update((organisations) => [...organisations, organisation]);
    await this.globals.saveToDB(StorageKey.DeleteAccountSentOrgs, this.sentTo());
    await this.toasts.presentToast(this.translation.translate('mesg_AccountDeleteSent'));
  });

  private async read(): Promise<void> {
    this.sentTo.set((await this.globals.dbget(StorageKey.DeleteAccountSentOrgs)) ?? []);
  }
}
