import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import type { EmailSetting } from '#core/account/sign-in-records';
import { NotificationService } from '#core/feedback/notification.service';
import { accepted, refusalText } from '#core/functions/reply-codes';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { load } from '#shared/page/load';
import { LoadFailureComponent } from '#shared/page/load-failure.component';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { send } from '#shared/page/send';

/** Shows the text under the user's e-mails, and lets the user change it. */
@Component({
  selector: 'app-email-signature',
  imports: [PAGE_FRAME, IonButton, LoadFailureComponent, TextFieldComponent],
  templateUrl: './email-signature.page.html',
  styleUrls: ['../../../shared/page/column-page.scss', './email-signature.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmailSignaturePage {
  private readonly auth = inject(AuthService);
  private readonly alerts = inject(NotificationService);

  /** The whole record, which is sent back with the signature. */
  protected readonly emailSetting = load(() => this.getEmailSettings(), {
    loader: true,
    onError: (error) => this.alerts.showError(refusalText(error)),
  });
  protected readonly edit = signal(false);
  /** The text in the editor. */
  protected readonly updatedSignature = signal('');

  /** Saves the signature. After a refusal the editor stays open with what was typed. */
  protected readonly submit = send(
    () => firstValueFrom(this.auth.setemailsetting({ EmailSetting: this.edited() })),
    { onAccepted: () => this.showSaved() },
  );

  constructor() {
    addBreadcrumb();
    void this.emailSetting.run();
  }

  /** Opens the editor with the present signature, or closes it and drops what was typed. */
  protected async setEdit(edit: boolean): Promise<void> {
    if (edit && !(await this.emailSetting.run())) return;
    this.updatedSignature.set(this.emailSetting.value()?.Signature ?? '');
    this.edit.set(edit);
  }

  private async getEmailSettings(): Promise<EmailSetting> {
    return accepted(await firstValueFrom(this.auth.getemailsetting())).EmailSetting ?? {};
  }

  private edited(): EmailSetting {
    return { ...this.emailSetting.value(), Signature: this.updatedSignature() };
  }

  private showSaved(): Promise<boolean> {
    this.emailSetting.set(this.edited());
    this.edit.set(false);
    return this.emailSetting.run();
  }
}
