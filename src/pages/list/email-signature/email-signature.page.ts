import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import type { EmailSetting } from '#core/account/sign-in-records';
import { NotificationService } from '#core/feedback/notification.service';
import { oneAtATime } from '#core/functions/one-at-a-time';
import { accepted, refusalText } from '#core/functions/reply-codes';
import { TranslationService } from '#core/translation/translation.service';
import { asksBeforeLeaving } from '#shared/fields/asks-before-leaving';
import { TextFieldComponent } from '#shared/fields/text-field/text-field.component';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { EditedRecord } from '#shared/page/edited-record';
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
  private readonly translation = inject(TranslationService);

  /** The whole record, which is sent back with the signature. */
  protected readonly emailSetting = load(() => this.getEmailSettings(), {
    loader: true,
    onError: (error) => this.alerts.showError(refusalText(error)),
  });
  protected readonly edit = signal(false);
  /** The text in the editor. */
  protected readonly updatedSignature = signal('');

  /** The settings when the editor was opened. */
  private before: EmailSetting = {};
  private readonly record = new EditedRecord<EmailSetting>((_, { Signature }) => ({
    title: this.translation.translate('lbl_EmailSignature'),
    text: Signature ?? '',
  }));
  private readonly save = send(
    (EmailSetting: EmailSetting) => firstValueFrom(this.auth.setemailsetting({ EmailSetting })),
    { onAccepted: (_, settings) => this.showSaved(settings) },
  );

  private readonly mayClose = asksBeforeLeaving(
    () => this.edit() && this.updatedSignature() !== (this.before.Signature ?? ''),
  );

  constructor() {
    addBreadcrumb();
    void this.emailSetting.run();
  }

  /** Opens the editor with the present signature, or closes it. */
  protected async setEdit(edit: boolean): Promise<void> {
    if (!(await (edit ? this.emailSetting.run() : this.mayClose()))) return;
    this.before = this.emailSetting.value() ?? {};
    this.updatedSignature.set(this.before.Signature ?? '');
    this.edit.set(edit);
  }

  /** Saves the signature. After a refusal the editor stays open with what was typed. */
  protected readonly submit = oneAtATime(async () => {
    const { before } = this;
    if (!(await this.emailSetting.run())) return;
    const settings = await this.record.partsToSave({
      entered: { ...before, Signature: this.updatedSignature() },
      shown: before,
      before,
      now: this.emailSetting.value() ?? {},
    });
    if (settings) await this.save(settings);
  });

  private async getEmailSettings(): Promise<EmailSetting> {
    return accepted(await firstValueFrom(this.auth.getemailsetting())).EmailSetting ?? {};
  }

  private showSaved(settings: EmailSetting): Promise<boolean> {
    this.emailSetting.set(settings);
    this.edit.set(false);
    return this.emailSetting.run();
  }
}
