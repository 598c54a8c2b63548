import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { distinctUntilChanged, firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import type { PasswordResetReply } from '#core/account/sign-in-records';
import { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { environment } from '#core/environment/environment';
import { NotificationService } from '#core/feedback/notification.service';
import { ToastService } from '#core/feedback/toast.service';
import type { OrgOption } from '#core/models/org-option';
import { GlobalService } from '#core/state/global.service';
import { Stored } from '#core/state/store-table';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { OrganisationSelectComponent } from '#domain/session/organisation-select.component';
import { ClearInputDirective } from '#shared/directives/clear-input.directive';
import { send } from '#shared/page/send';

/** Asks for a mail with a link by which the user sets a new password. */
@Component({
  selector: 'app-forgot-password',
  imports: [
    ClearInputDirective,
    IonButton,
    IonContent,
    IonInput,
    OrganisationSelectComponent,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './forgot-password.page.html',
  styleUrl: '../sign-in-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ForgotPasswordPage {
  protected readonly globals = inject(GlobalService);
  private readonly auth = inject(AuthService);
  private readonly alerts = inject(NotificationService);
  private readonly toasts = inject(ToastService);
  private readonly translation = inject(TranslationService);
  private readonly navigation = inject(NavController);

  /** The user has to choose one of `customList`. */
  protected readonly showOrgName = signal(false);
  protected readonly customList = signal<readonly OrgOption[]>([]);
  protected readonly forgotPassForm = new FormGroup({
    email: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.email],
    }),
    orgname: new FormControl<string | null>(null),
  });

  private readonly askForMail = send(() => this.request(), {
    onReply: (reply) => this.tell(reply),
    onError: () => this.alerts.showError(this.translation.translate('lbl_Email_Not_Found')),
  });

  constructor() {
    const { email, orgname } = this.forgotPassForm.controls;
    // Another account has other organisations, or only one. A password manager may fill in the same address again.
    email.valueChanges.pipe(distinctUntilChanged()).subscribe(() => {
      this.showOrgName.set(false);
      orgname.reset();
    });
  }

  /** Asks for the mail. */
  protected async forgotPass(): Promise<void> {
    this.trimVal();
    const { email, orgname } = this.forgotPassForm.controls;
    if (email.invalid) return this.alerts.showError(this.translation.translate('txt_Email_Req'));
    if (!this.showOrgName() || orgname.value) await this.askForMail();
  }

  protected trimVal(): void {
    const { email } = this.forgotPassForm.controls;
    email.setValue((email.value ?? '').trim());
  }

  protected goBackLogin(): Promise<boolean> {
    this.forgotPassForm.reset();
    return this.navigation.navigateBack(RoutePaths.LOGIN);
  }

  private async request(): Promise<PasswordResetReply> {
    const { email, orgname } = this.forgotPassForm.getRawValue();
    const stored = await this.globals.dbget(Stored.selectedLanguage);
    const language = Number(stored ?? environment.DEFAULT_LANGUAGE);
    return firstValueFrom(this.auth.forgotPass(email, environment.ORG_CODE || orgname, language));
  }

  private tell(reply: PasswordResetReply): Promise<void> {
    const text = (key: string) => reply.Message || this.translation.translate(key);
    switch (String(reply.Code)) {
      case ResponseCode.PASS:
        return this.toasts.presentToast(text('lbl_Status_Pass'));
      case ResponseCode.MULTIPLE_AUTH:
        this.customList.set(reply.OrgNames ?? []);
        this.showOrgName.set(true);
        return this.alerts.showError(text('lbl_MULTIPLE_AUTH_Err'));
      case ResponseCode.USER_NOT_FOUND:
        return this.alerts.showInfo(text('lbl_USER_NOT_FOUND'));
      default:
        return this.alerts.showInfo(text('lbl_No_Acc_Found'));
    }
  }
}
