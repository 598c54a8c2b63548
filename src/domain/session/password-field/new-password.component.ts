import { ChangeDetectionStrategy, Component, computed, output, signal } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { NvPasswordComponent, type PasswordChange } from './password.component';

/** The two fields in which a new password is typed, and typed again. */
@Component({
  selector: 'app-new-password',
  imports: [NvPasswordComponent, TranslatePipe],
  template: `
    <app-nv-password
      [label]="'lbl_NewPassword' | translate"
      validate
      (passwordChange)="onNewPasswordChange($event)"
      (passwordBlur)="checkPasswordsMatch()"
    />
    <app-nv-password
      [label]="'lbl_ConfirmNewPassword' | translate"
      [showInvalidWarning]="showPasswordsNotMatchingWarning()"
      (passwordChange)="onConfirmPasswordChange($event)"
      (passwordBlur)="checkPasswordsMatch()"
    />
    <p class="nv-small nv-care" role="alert">
      @if (showPasswordsNotMatchingWarning()) {
        {{ 'mesg_PasswordNotMatch' | translate }}
      }
    </p>
  `,
  styles: `
    // The page's form spaces the fields.
    :host {
      display: contents;
    }

    // The warning comes and goes as the field is left, often for the button below: that must not move meanwhile.
    p::before {
      content: '\\200b';
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewPasswordComponent {
  /** At each edit: the password when it keeps the rules and both fields agree, else nothing. */
  readonly passwordChange = output<string | undefined>();

  private readonly newPassword = signal<PasswordChange | undefined>(undefined);
  private readonly confirmPassword = signal<PasswordChange | undefined>(undefined);
  private readonly matching = computed(
    () => this.newPassword()?.password === this.confirmPassword()?.password,
  );
  /** Set when a field is left, so that nobody is warned while typing. */
  protected readonly showPasswordsNotMatchingWarning = signal(false);

  protected onNewPasswordChange(change: PasswordChange): void {
    this.newPassword.set(change);
    this.report();
  }

  protected onConfirmPasswordChange(change: PasswordChange): void {
    this.confirmPassword.set(change);
    this.report();
  }

  protected checkPasswordsMatch(): void {
    const bothTyped = !!this.newPassword() && !!this.confirmPassword();
    this.showPasswordsNotMatchingWarning.set(bothTyped && !this.matching());
  }

  private report(): void {
    const { valid, password } = this.newPassword() ?? {};
    this.passwordChange.emit(valid && this.matching() ? password : undefined);
  }
}
