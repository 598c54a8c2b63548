import { ChangeDetectionStrategy, Component, computed, input, model, output } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { figureOf } from '#core/functions/amounts';
import { RefusedDirective } from '#shared/directives/refused.directive';

/** The kinds of text in a text box. */
export type TextKind = 'text' | 'name' | 'email' | 'number' | 'password' | 'area';

/**
 * The keyboard and autofill of a phone for each kind. These forms are about other people: the phone must not offer its
 * owner's data.
 */
const looks = {
  text: { type: 'text', inputmode: 'text', autocapitalize: 'sentences', autocomplete: 'off' },
  name: { type: 'text', inputmode: 'text', autocapitalize: 'words', autocomplete: 'off' },
  email: { type: 'email', inputmode: 'email', autocapitalize: 'off', autocomplete: 'off' },
  number: { type: 'text', inputmode: 'decimal', autocapitalize: 'off', autocomplete: 'off' },
  password: {
    type: 'password',
    inputmode: 'text',
    autocapitalize: 'off',
    autocomplete: 'current-password',
  },
} as const;

/**
 * A labelled box for text, of one line or several. A single-line box accepts a button with `slot="end"` as its content.
 */
@Component({
  selector: 'app-text-field',
  imports: [IonInput, IonTextarea, RefusedDirective],
  template: `
    @if (look(); as look) {
      <ion-input
        fill="outline"
        labelPlacement="floating"
        [appRefused]="fault() !== undefined"
        [type]="look.type"
        [inputmode]="look.inputmode"
        [autocapitalize]="look.autocapitalize"
        [autocomplete]="look.autocomplete"
        [name]="name()"
        [label]="label()"
        [clearInput]="clearable()"
        [readonly]="readOnly()"
        [errorText]="fault()"
        [value]="text()"
        (ionInput)="type($event.target, $event.detail.value ?? '')"
        (ionBlur)="left.emit(text())"
        (keydown.enter)="left.emit(text())"
      >
        <ng-content />
      </ion-input>
    } @else {
      <ion-textarea
        fill="outline"
        labelPlacement="floating"
        autocapitalize="sentences"
        [appRefused]="fault() !== undefined"
        [rows]="rows()"
        [autoGrow]="true"
        [name]="name()"
        [label]="label()"
        [readonly]="readOnly()"
        [maxlength]="maxLength()"
        [errorText]="fault()"
        [value]="text()"
        (ionInput)="text.set($event.detail.value ?? '')"
        (ionBlur)="left.emit(text())"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    :host(.read-only) :is(ion-input, ion-textarea) {
      --background: var(--nv-ground);
      color: var(--nv-ink-2);
    }
  `,
  host: { '[class.read-only]': 'readOnly()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextFieldComponent {
  readonly kind = input<TextKind>('text');
  readonly name = input.required<string>();
  readonly label = input('');
  readonly readOnly = input(false);
  /** A box of one line has a button that empties it. */
  readonly clearable = input(false);
  /** How many lines an empty box of several has. */
  readonly rows = input(2);
  /** Of a text of several lines. */
  readonly maxLength = input<number>();
  /** The error message; an empty one only marks the box. */
  readonly fault = input<string>();
  /** The text, at each keystroke. */
  readonly text = model('');
  /** The text when the user leaves the box. */
  readonly left = output<string>();

  protected readonly look = computed(() => {
    const kind = this.kind();
    return kind === 'area' ? undefined : looks[kind];
  });

  /**
   * A box for a number takes no letters. Not by the type `number`: the mouse wheel would change it, and separators
   * would empty it.
   */
  protected type(box: HTMLIonInputElement, typed: string): void {
    const text = this.kind() === 'number' ? figureOf(typed) : typed;
    if (text !== typed) box.value = text; // the binding sees no change when a keystroke was taken back
    this.text.set(text);
  }
}
