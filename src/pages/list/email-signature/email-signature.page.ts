import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../../core/account/auth.service';
import type { EmailSetting } from '../../../core/account/sign-in-records';
import { ResponseCode } from '../../../core/constants/response-code';
import { LoadingService } from '../../../core/feedback/loading.service';
import { NotificationService } from '../../../core/feedback/notification.service';
import { oneAtATime } from '../../../core/functions/one-at-a-time';
import { TranslatePipe } from '../../../core/translation/translate.pipe';
import { TextFieldComponent } from '../../../shared/fields/text-field/text-field.component';
import { inTrail } from '../../../shared/services/page/trail';
import { NvBackButtonComponent } from '../../../shared/ui/back-button/back-button.component';
import { CloseButtonComponent } from '../../../shared/ui/close-button/close-button.component';

/** Shows the text under the user's e-mails, and lets the user change it. */
@Component({
  selector: 'app-email-signature',
  imports: [
    CloseButtonComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    NvBackButtonComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './email-signature.page.html',
  styleUrls: ['../account-page.scss', './email-signature.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmailSignaturePage {
  private readonly auth = inject(AuthService);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);

  /** The whole record, which goes back with the signature; nothing until it was read. */
  protected readonly emailSetting = signal<EmailSetting | undefined>(undefined);
  protected readonly edit = signal(false);
  /** What stands in the editor. */
  protected readonly updatedSignature = signal('');
  /** The settings have to be read again before there is anything to show. */
  protected readonly isMissing = signal(false);

  constructor() {
    inTrail();
    void this.getEmailSettings();
  }

  /** Reads the settings. After a failure those from before stay. */
  protected async getEmailSettings(): Promise<void> {
    void this.loading.showLoading();
    const reply = await firstValueFrom(this.auth.getemailsetting()).catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code === ResponseCode.PASS) this.emailSetting.set(reply.EmailSetting ?? {});
    else await this.alerts.showError(reply?.Message);
    this.isMissing.set(!this.emailSetting());
  }

  /** Opens the editor with the signature as it stands, or leaves it and drops what was typed. */
  protected setEdit(edit: boolean): void {
    this.updatedSignature.set(this.emailSetting()?.Signature ?? '');
    this.edit.set(edit);
  }

  /** Saves the signature. After a refusal the editor stays open with what was typed. */
  protected readonly submit = oneAtATime(async () => {
    const EmailSetting = { ...this.emailSetting(), Signature: this.updatedSignature() };
    void this.loading.showLoading();
    const request = firstValueFrom(this.auth.setemailsetting({ EmailSetting }));
    const reply = await request.catch(() => undefined);
    void this.loading.hideLoading();
    if (reply?.Code !== ResponseCode.PASS) return this.alerts.showError(reply?.Message);
    this.emailSetting.set(EmailSetting);
    this.edit.set(false);
    await this.getEmailSettings();
  });
}
