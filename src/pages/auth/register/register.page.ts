import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '#core/account/auth.service';
import { ResponseCode } from '#core/constants/response-code';
import { RoutePaths } from '#core/constants/route-paths';
import { environment } from '#core/environment/environment';
import { NotificationService } from '#core/feedback/notification.service';
import { hasCode } from '#core/functions/reply-codes';
import type { ServiceResponse } from '#core/models/service-response';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { failureOf } from '#domain/session/sign-in-reply';
import { ClearInputDirective } from '#shared/directives/clear-input.directive';
import { send } from '#shared/page/send';

/** The text fields in the order of the screen. */
const fields = [
  { control: 'Name', label: 'lbl_Name', type: 'text', autocomplete: 'name' },
  { control: 'Email', label: 'lbl_Email', type: 'email', autocomplete: 'email' },
  { control: 'Mobile', label: 'lbl_Mobile', type: 'tel', autocomplete: 'tel' },
  {
    control: 'OrgName',
    label: 'lbl_AgencyOrganisation',
    type: 'text',
    autocomplete: 'organization',
  },
  { control: 'RegNo', label: 'lbl_CEANo', type: 'text', autocomplete: 'off' },
] as const;

/** Lets an agent or agency ask for an account. */
@Component({
  selector: 'app-register',
  imports: [
    ClearInputDirective,
    IonButton,
    IonCheckbox,
    IonContent,
    IonInput,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './register.page.html',
  styleUrls: ['../sign-in-form.scss', './register.page.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RegisterPage {
  protected readonly globals = inject(GlobalService);
  private readonly auth = inject(AuthService);
  private readonly alerts = inject(NotificationService);
  private readonly translation = inject(TranslationService);
  private readonly navigation = inject(NavController);

  protected readonly fields = fields;
  protected readonly privacyPolicy = environment.PRIVACY_POLICY_URL;
  /** In the order of the request. */
  protected readonly registerForm = new FormGroup({
    Email: new FormControl<string | null>('', Validators.email),
    OrgName: new FormControl<string | null>(null),
    Name: new FormControl<string | null>(null, Validators.required),
    Mobile: new FormControl<string | null>(null),
    RegNo: new FormControl<string | null>(null),
    privacyPolicy: new FormControl(false, { nonNullable: true }),
  });

  private readonly sendForm = send(
    () => firstValueFrom(this.auth.register(this.registerForm.getRawValue())),
    {
      onReply: (reply) => this.alerts.showInfo(this.textOf(reply)),
      onError: (failure) => this.alerts.showError(failureOf(failure) || this.failureText()),
    },
  );

  /** Sends the request for an account, unless something is missing. */
  protected register(): Promise<void> {
    const fault = this.findFault();
    return fault ? this.alerts.showError(this.translation.translate(fault)) : this.sendForm();
  }

  protected goBackLogin(): Promise<boolean> {
    this.registerForm.reset();
    return this.navigation.navigateBack(RoutePaths.LOGIN);
  }

  private findFault(): string | undefined {
    const { Name, Email, privacyPolicy } = this.registerForm.controls;
    if (Name.invalid) return 'txt_NameMissing';
    if (Email.invalid) return 'txt_InvalidEmail';
    return privacyPolicy.value ? undefined : 'msg_PrivacyPolicy';
  }

  private failureText(): string {
    // Not every sign-in dictionary has this text.
    return (
      this.translation.data['txt_LoginFail'] || this.translation.translate('txt_UnableProcess')
    );
  }

  private textOf(reply: ServiceResponse): string {
    return hasCode(reply, ResponseCode.PASS)
      ? reply.Message || this.translation.translate('txt_RequestReceive')
      : reply.Error?.Message || this.translation.translate('txt_UnableProcess');
  }
}
