import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AuthService } from '#core/account/auth.service';
import { ToastService } from '#core/feedback/toast.service';
import { GlobalService } from '#core/state/global.service';
import { NewPasswordComponent } from '#domain/session/password-field/new-password.component';
import { NvPasswordComponent } from '#domain/session/password-field/password.component';
import { UserChanges } from '#domain/session/user-changes';
import { addBreadcrumb } from '#shared/page/breadcrumbs';
import { withoutOfferBubble } from '#shared/page/offer-bubble';
import { PAGE_FRAME } from '#shared/page/page-frame';
import { pageNavigator } from '#shared/page/page-navigator';
import { send } from '#shared/page/send';
import { whileShown } from '#shared/page/while-shown';

/** Lets the user replace the password, and stay signed in. */
@Component({
  selector: 'app-change-password',
  imports: [PAGE_FRAME, IonButton, NewPasswordComponent, NvPasswordComponent],
  templateUrl: './change-password.page.html',
  styleUrl: '../../../shared/page/column-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChangePasswordPage {
  protected readonly globals = inject(GlobalService);
  private readonly auth = inject(AuthService);
  private readonly user = inject(UserChanges);
  private readonly toasts = inject(ToastService);
  private readonly navigator = pageNavigator();

  protected readonly currentPassword = signal('');
  /** Undefined until it is acceptable. */
  protected readonly newPassword = signal<string | undefined>(undefined);
  protected readonly enableSubmit = computed(
    () => !!this.currentPassword() && !!this.newPassword(),
  );

  private readonly changePassword = send(() => this.request(), {
    onAccepted: ({ Token, Message }) => this.finish(Token, Message),
  });

  constructor() {
    addBreadcrumb();
    withoutOfferBubble();
    // The user may be reminded again while the password is still an expired one.
    whileShown(() => () => (this.globals.pwdExpiredShown = false));
  }

  protected async submit(): Promise<void> {
    if (this.enableSubmit()) await this.changePassword();
  }

  protected navigateBack(): void {
    this.navigator.back();
  }

  /** The token that comes back replaces the old one. */
  private async finish(token?: string, message?: string): Promise<void> {
    if (token) await this.user.keep({ Password: token });
    if (message) void this.toasts.presentToast(message);
    this.navigateBack();
  }

  private request() {
    return this.auth.changePass({
      NewPassword: this.newPassword(),
      ConfirmPassword: this.newPassword(),
      CurrentPassword: this.currentPassword(),
    });
  }
}
