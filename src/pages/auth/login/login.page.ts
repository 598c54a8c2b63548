import { ChangeDetectionStrategy, Component, inject, type OnInit, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { distinctUntilChanged } from 'rxjs';
import { RoutePaths } from '#core/constants/route-paths';
import { environment } from '#core/environment/environment';
import { LoadingService } from '#core/feedback/loading.service';
import { NotificationService } from '#core/feedback/notification.service';
import type { OrgOption } from '#core/models/org-option';
import { GlobalService } from '#core/state/global.service';
import { Rights } from '#core/state/rights';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { OrganisationSelectComponent } from '#domain/session/organisation-select.component';
import { WayOut } from '#domain/session/way-out';
import { ClearInputDirective } from '#shared/directives/clear-input.directive';
import { send } from '#shared/page/send';
import type { AcceptedSignIn } from './accepted-sign-in';
import { Entrance } from './entrance';
import { type PasswordOutcome, PasswordSignIn } from './password-sign-in';
import { ProspectSignIn } from './prospect-sign-in';
import { TokenSignIn } from './token-sign-in';

/** The way into the app: with the portal's token, as a prospect, or with e-mail and password. */
@Component({
  selector: 'app-login',
  imports: [
    ClearInputDirective,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonInput,
    IonMenuButton,
    IonTitle,
    IonToolbar,
    OrganisationSelectComponent,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './login.page.html',
  styleUrl: '../sign-in-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoginPage implements OnInit {
  protected readonly globals = inject(GlobalService);
  protected readonly rights = inject(Rights);
  private readonly alerts = inject(NotificationService);
  private readonly loading = inject(LoadingService);
  private readonly translation = inject(TranslationService);
  private readonly navigation = inject(NavController);
  private readonly entrance = inject(Entrance);
  private readonly wayOut = inject(WayOut);
  private readonly byToken = inject(TokenSignIn);
  private readonly byPassword = inject(PasswordSignIn);
  private readonly asProspect = inject(ProspectSignIn);

  /** The form is the only way to sign in. */
  protected readonly showLogin = signal(false);
  /** The user has to choose one of `customList`. */
  protected readonly showOrgName = signal(false);
  protected readonly customList = signal<readonly OrgOption[]>([]);
  protected readonly loginForm = new FormGroup({
    UserName: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.email],
    }),
    Password: new FormControl('', { nonNullable: true, validators: Validators.required }),
    OrgName: new FormControl<string | null>(null),
  });

  private readonly arrival = {
    returnUrl: inject(ActivatedRoute).snapshot.queryParamMap.get('returnUrl'),
    fromProspect: this.rights.isProspect(),
  };

  private readonly signIn = send(
    (...typed: Parameters<PasswordSignIn['attempt']>) => this.byPassword.attempt(...typed),
    { onReply: (outcome) => this.take(outcome) },
  );

  constructor() {
    const { UserName, OrgName } = this.loginForm.controls;
    // Another account has other organisations, or only one. A password manager may fill in the same name again.
    UserName.valueChanges.pipe(distinctUntilChanged()).subscribe(() => {
      this.showOrgName.set(false);
      OrgName.reset();
    });
  }

  async ngOnInit(): Promise<void> {
    const { accessToken, isBranded, owesSecondFactor } = this.globals;
    const { returnUrl, fromProspect } = this.arrival;
    if (accessToken) await this.autoLogin(accessToken);
    // A prospect with a page to return to was let in by another tab meanwhile: the link was opened twice.
    else if (owesSecondFactor || (fromProspect && returnUrl))
      await this.lead(this.entrance.goOn({ returnUrl }));
    else if (isBranded && !this.rights.isProspect()) await this.checkProspectAndAutoLogin();
    else this.showLogin.set(true);
  }

  /** Signs in with what was typed. */
  protected async login(): Promise<void> {
    this.trimVal();
    const { UserName, Password, OrgName } = this.loginForm.controls;
    if (UserName.invalid) return this.refuse('txt_Fill_Email');
    if (Password.invalid) return this.refuse('txt_Fill_Pass');
    if (this.showOrgName() && !OrgName.value) return;

    await this.signIn(UserName.value, Password.value, environment.ORG_CODE || OrgName.value);
  }

  protected trimVal(): void {
    const { UserName } = this.loginForm.controls;
    UserName.setValue((UserName.value ?? '').trim());
  }

  protected goForgotPass(): Promise<boolean> {
    return this.leaveFor(RoutePaths.FORGOT_PASSWORD);
  }
  protected goRegister(): Promise<boolean> {
    return this.leaveFor(RoutePaths.REGISTER);
  }

  private async take(outcome: PasswordOutcome): Promise<void> {
    if ('accepted' in outcome) return this.enter(outcome.accepted);
    if ('refusal' in outcome) return this.refuse(outcome.refusal || 'txt_Login_Fail');
    this.customList.set(outcome.organisations);
    this.showOrgName.set(true);
    await this.alerts.showInfo(outcome.message || this.translation.translate('txt_Multi_Auth'));
  }

  /**
   * Signs in with the token of the start address, which is good for one attempt. After a failure a user who signed in by
   * password stays signed in. One of the portal doesn't: the link may be another person's.
   */
  private async autoLogin(token: string): Promise<void> {
    const signIn = await this.loading.during(this.byToken.attempt(token));
    if (typeof signIn !== 'string') return this.enter(signIn);
    this.globals.accessToken = undefined;
    if (this.globals.fromPelwick) await this.wayOut.signOut();
    void this.alerts.showError(signIn);
    if (this.globals.User) await this.lead(this.entrance.goOn(this.arrival));
    else this.showLogin.set(true);
  }

  /** Signs a prospect in without asking, or shows the form. */
  private async checkProspectAndAutoLogin(): Promise<void> {
    const signIn = await this.loading.during(this.asProspect.attempt());
    if (signIn) return this.enter(signIn);
    this.showLogin.set(true);
  }

  private enter(signIn: AcceptedSignIn): Promise<void> {
    this.showOrgName.set(false);
    return this.lead(this.entrance.enter(signIn, this.arrival));
  }

  /** Shows the form unless the sign-in succeeded. */
  private async lead(way: Promise<boolean>): Promise<void> {
    let entered = false;
    try {
      entered = await way;
    } finally {
      if (!entered) this.showLogin.set(true);
    }
  }

  /** Shows a text of the service, or that of a key. */
  private refuse(reason: string): Promise<void> {
    return this.alerts.showError(this.translation.translate(reason));
  }

  private leaveFor(route: string): Promise<boolean> {
    this.loginForm.reset();
    return this.navigation.navigateForward(route);
  }
}
