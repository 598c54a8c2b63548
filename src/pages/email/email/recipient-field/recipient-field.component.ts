import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  input,
  model,
  viewChild,
} from '@angular/core';
import { isEmail } from '#core/functions/validation';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { finishedAddress } from '#domain/email/email-payload';

/** The recipients of an e-mail as chips, and the box in which the next one is typed. */
@Component({
  selector: 'app-recipient-field',
  imports: [TranslatePipe],
  template: `
    <span class="label" aria-hidden="true">{{ 'txt_RecipientsEmails' | translate }}</span>
    @for (address of emailChips(); track $index) {
      <span class="chip">
        <span class="nv-cut">{{ address }}</span>
        <button
          type="button"
          class="owicon-cancel-circled"
          [attr.aria-label]="('lbl_Delete' | translate) + ' ' + address"
          (click)="remove($index)"
        ></button>
      </span>
    }
    <textarea
      #box
      rows="1"
      placeholder=" "
      inputmode="email"
      autocapitalize="off"
      autocomplete="off"
      spellcheck="false"
      [attr.aria-label]="'txt_RecipientsEmails' | translate"
      [value]="startText()"
      (input)="emailOnKeyUp()"
      (blur)="addAfterClick()"
    ></textarea>
  `,
  styleUrl: './recipient-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecipientFieldComponent {
  readonly emailChips = model.required<readonly string[]>();
  /** The initial text of the box; a valid address becomes a chip at once. */
  readonly startText = input('');

  private readonly box = viewChild.required<ElementRef<HTMLTextAreaElement>>('box');

  constructor() {
    afterNextRender(() => this.addTypedAddress());
  }

  /** Whether the user has added or removed a recipient, or typed a part of one. */
  get isChanged(): boolean {
    const recipients = [...this.emailChips(), this.box().nativeElement.value.trim()];
    return recipients.filter(Boolean).join() !== this.startText().trim();
  }

  /** Makes a chip of the typed text, if that is an address. Returns whether the box is empty then. */
  addTypedAddress(): boolean {
    const typed = this.box().nativeElement.value.trim();
    if (isEmail(typed)) this.add(typed);
    return !this.box().nativeElement.value.trim();
  }

  protected emailOnKeyUp(): void {
    const address = finishedAddress(this.box().nativeElement.value);
    if (address) this.add(address);
  }

  /** A click elsewhere is waited for: if the box changed before, its target would move away under the pointer. */
  protected addAfterClick(): void {
    const add = () => this.addTypedAddress();
    if (document.querySelector(':active'))
      addEventListener('click', add, { once: true, capture: true });
    else add();
  }

  protected remove(index: number): void {
    this.emailChips.update((chips) => chips.filter((_, place) => place !== index));
  }

  private add(address: string): void {
    this.emailChips.update((chips) => [...chips, address]);
    this.box().nativeElement.value = '';
  }
}
