import { computed, inject, Injectable, signal } from '@angular/core';
import { ToastService } from '#core/feedback/toast.service';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { TranslationService } from '#core/translation/translation.service';
import { EmailService } from '#domain/email/email.service';
import { send } from '#shared/page/send';

/** Asks the organisation to delete the user's account. The device remembers which organisations it has asked. */
@Injectable()
export class AccountDeletion {
  private readonly globals = inject(GlobalService);
  private readonly email = inject(EmailService);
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
  readonly ask = send(() => this.email.sendEmailDeleteAccount(), {
    onAccepted: () => this.noteSent(),
    onRefused: () => this.toasts.presentErrorOrGenericMessage(),
  });

  private async noteSent(): Promise<void> {
    const organisation = this.globals.User?.OrgName;
    if (!organisation) return;
    await this.read();
    this.sentTo.update((organisations) => [...organisations, organisation]);
    await this.globals.dbset(Stored.deletionRequests, this.sentTo());
    await this.toasts.presentToast(this.translation.translate('mesg_AccountDeleteSent'));
  }

  private async read(): Promise<void> {
    this.sentTo.set(await this.globals.dbget(Stored.deletionRequests));
  }
}
