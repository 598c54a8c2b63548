import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  input,
  output,
  signal,
} from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { isGoodPassword, passwordRules } from './password-rules';

/** What the user has typed, and whether it is acceptable. */
export interface PasswordChange {
  valid: boolean;
  password: string;
}

/** A field for one password, which can be looked at, but neither copied nor pasted. */
@Component({
  selector: 'app-nv-password',
  imports: [IonInput, TranslatePipe],
  templateUrl: './password.component.html',
  styleUrl: './password.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvPasswordComponent {
  readonly label = input.required<string>();
  /** Shows the rules for a new password, and checks the text against them. */
  readonly validate = input(false, { transform: booleanAttribute });
  /** Marks the field as wrong. */
  readonly showInvalidWarning = input(false, { transform: booleanAttribute });
  /** Tells password managers what belongs here: "current-password" for the one that is in use. */
  readonly autocomplete = input<'new-password' | 'current-password'>('new-password');

  readonly passwordChange = output<PasswordChange>();
  readonly passwordBlur = output();

  protected readonly passwordValue = signal('');
  protected readonly showPassword = signal(false);
  /** The user left the field with a password that breaks the rules. */
  private readonly leftInvalid = signal(false);

  protected readonly warning = computed(() => this.showInvalidWarning() || this.leftInvalid());
  protected readonly constraints = computed(() =>
    passwordRules.map((rule) => ({ ...rule, matched: rule.meets(this.passwordValue()) })),
  );
  private readonly valid = computed(() =>
    this.validate() ? isGoodPassword(this.passwordValue()) : !!this.passwordValue(),
  );

  protected onPasswordChange(text: string): void {
    this.passwordValue.set(text);
    this.passwordChange.emit({ valid: this.valid(), password: text });
  }

  protected onPasswordFocus(): void {
    this.leftInvalid.set(false);
  }

  protected onPasswordBlur(): void {
    this.leftInvalid.set(this.validate() && !this.valid());
    this.passwordBlur.emit();
  }

  protected onShowHideClick(): void {
    this.showPassword.update((shown) => !shown);
  }
}
