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

/**
 * A labelled box for a number: at rest it shows the number with its unit, while it is edited the bare number. Only
 * typing counts as a change, so two such fields can follow each other, and focusing one rounds nothing.
 */
@Component({
  selector: 'app-amount-field',
  imports: [IonInput, TranslatePipe],
  template: `
    <ion-input
      #box
      fill="outline"
      labelPlacement="floating"
      inputmode="decimal"
      enterkeyhint="done"
      autocomplete="off"
      [label]="required() ? label() + ' *' : label()"
      [required]="required()"
      [disabled]="disabled()"
      [helperText]="hint()"
      [placeholder]="isZero() ? '0' : ''"
      [value]="draft() ?? text()"
      (focusin)="enter($event)"
      (ionInput)="type($event.detail.value ?? '')"
      (ionBlur)="leave()"
      (keydown.enter)="blur($event)"
    />
    @if (clearable() && (draft() ?? text())) {
      <button
        type="button"
        class="nv-tap owicon-cancel"
        tabindex="-1"
        [attr.aria-label]="('txt_Clear' | translate) + ': ' + label()"
        (mousedown)="$event.preventDefault()"
        (click)="type(''); box.setFocus()"
      ></button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    :host(.clearable) ion-input.input-fill-outline.md {
      --padding-end: 38px;
    }

    button {
      position: absolute;
      z-index: 3;
      top: calc(1.75rem - 22px);
      inset-inline-end: 0;
      min-width: var(--nv-tap);
      min-height: var(--nv-tap);
      color: var(--nv-ink-2);
      font-size: 1.125rem;
    }
  `,
  host: { '[class.clearable]': 'clearable()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AmountFieldComponent {
  /** Translated. */
  readonly label = input.required<string>();
  /** What it shows at rest, such as "S$1,250,000" or "30 years". */
  readonly text = input.required<string>();
  /** What it shows when it gets the focus, such as "1250000". */
  readonly bare = input.required<string>();
  /** A line under the box, translated. */
  readonly hint = input<string>();
  readonly required = input(false, { transform: booleanAttribute });
  /** It shows its number, which can't be changed. */
  readonly disabled = input(false, { transform: booleanAttribute });
  /** It has a button that empties it. */
  readonly clearable = input(false, { transform: booleanAttribute });
  /** The text, at each keystroke. */
  readonly typed = output<string>();
  /** The text when the user leaves the box, unless nothing was typed. */
  readonly edited = output<string>();

  /** The text while the box has the focus. */
  protected readonly draft = signal<string | undefined>(undefined);
  /** A 0 is only a placeholder: a tap may set the caret before it, and "1500" would become "15000". */
  protected readonly isZero = computed(() => this.bare() === '0');
  private isEdited = false;

  protected enter({ target }: Event): void {
    const box = target as HTMLInputElement;
    const text = this.draft() ?? (this.isZero() ? '' : this.bare());
    const isSelected = box.selectionStart === 0 && box.selectionEnd === box.value.length;
    this.draft.set(text);
    // Not only by the binding, which runs later and would undo the selection that the tab key makes.
    box.value = text;
    if (isSelected) box.select();
  }

  protected type(text: string): void {
    this.isEdited = true;
    this.draft.set(text);
    this.typed.emit(text);
  }

  protected leave(): void {
    if (this.isEdited) this.edited.emit(this.draft() ?? '');
    this.isEdited = false;
    this.draft.set(undefined);
  }

  protected blur({ target }: Event): void {
    (target as HTMLElement).blur();
  }
}
