import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
  signal,
  viewChildren,
} from '@angular/core';
import { AuthService } from '#core/account/auth.service';
import { GenericErrorMessage, ResponseCode } from '#core/constants/response-code';
import type { TwoFactorMode } from '#core/constants/user-codes';
import { ToastService } from '#core/feedback/toast.service';
import { hasCode } from '#core/functions/reply-codes';
import { TranslatePipe } from '#core/translation/translate.pipe';

const OTPSize = 6;

/** Six boxes for the code of an authenticator app. The last digit sends it. */
@Component({
  selector: 'app-code-entry',
  imports: [TranslatePipe],
  templateUrl: './code-entry.component.html',
  styleUrl: './code-entry.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CodeEntryComponent {
  /** What the code is for: the end of the set-up, or a check. */
  readonly mode = input.required<TwoFactorMode>();
  readonly sessionExpired = input(false);
  /** The service has accepted the code. */
  readonly verified = output();

  private readonly auth = inject(AuthService);
  private readonly toasts = inject(ToastService);
  private readonly boxes = viewChildren<ElementRef<HTMLInputElement>>('box');

  protected readonly places = Array.from({ length: OTPSize }, (_, place) => place);
  /** The text of each box up to the last one that was typed into. */
  protected readonly OTP = signal<readonly string[]>([]);
  protected readonly OTPInvalid = signal(false);
  /** The code that the service is checking. */
  private pending?: string;

  /** A box keeps the last digit typed, and the last box sends the code. A whole code spreads over all boxes. */
  protected onInput({ target, data }: Event & { data?: string | null }, place: number): void {
    const box = target as HTMLInputElement;
    // Auto-fill doesn't say what it has added.
    const digits = (data ?? box.value).replace(/\D/g, '');
    const isWhole = digits.length >= OTPSize;
    this.OTPInvalid.set(false);
    if (isWhole) this.OTP.set([...digits.slice(-OTPSize)]);
    else this.put(digits.slice(-1), place);
    box.value = this.OTP()[place] ?? '';
    if (isWhole || (digits && place === OTPSize - 1)) void this.send();
    else if (digits) this.focus(place + 1);
  }

  /** Backspace empties a box and leads to the one before; Enter in the last box sends the code again. */
  protected otpController(event: KeyboardEvent, place: number): void {
    if (event.key === 'Enter' && this.OTP().length === OTPSize) void this.send();
    if (event.key !== 'Backspace') return;
    event.preventDefault();
    this.OTPInvalid.set(false);
    this.put('', place);
    this.focus(place - 1);
  }

  focus(place = 0): void {
    this.boxes()[place]?.nativeElement.focus({ preventScroll: true });
  }

  private put(digit: string, place: number): void {
    const length = Math.max(this.OTP().length, place + 1);
    this.OTP.update((digits) =>
      Array.from({ length }, (_, i) => (i === place ? digit : (digits[i] ?? ''))),
    );
  }

  private async send(): Promise<void> {
    const Pin = this.OTP().join('');
    if (Pin === this.pending) return;
    this.pending = Pin;
    const reply = await this.auth.submitOTP({ Pin, type: this.mode() }).catch(() => undefined);
    if (this.pending !== Pin) return; // another code was sent since
    this.pending = undefined;
    if (hasCode(reply, ResponseCode.PASS)) this.verified.emit();
    else if (hasCode(reply, ResponseCode.FAIL)) this.refuse();
    else await this.toasts.presentToast(reply?.Error?.Message || GenericErrorMessage);
  }

  /** The code is typed again from its start. */
  private refuse(): void {
    this.OTPInvalid.set(true);
    this.focus();
  }
}
