import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  model,
  output,
} from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { readCountryCodes } from '#core/functions/phone';
import type { PhoneValue } from '#core/models/phone-value';
import { GlobalService } from '#core/state/global.service';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { RefusedDirective } from '#shared/directives/refused.directive';
import { PickListService } from '#shared/pickers/list-search/pick-list.service';
import { typedPhone } from './typed-phone';

/** A labelled box for a phone number with the calling code in front, which is chosen from the organisation's. */
@Component({
  selector: 'app-phone-field',
  imports: [IonInput, RefusedDirective, TranslatePipe],
  template: `
    <ion-input
      fill="outline"
      labelPlacement="stacked"
      type="tel"
      inputmode="tel"
      autocomplete="off"
      [appRefused]="fault() !== undefined"
      [name]="name()"
      [label]="label()"
      [readonly]="readOnly()"
      [errorText]="fault()"
      [value]="selectedCountry().number"
      (ionInput)="typeNumber($event.detail.value ?? '')"
      (ionBlur)="leave()"
      (keydown.enter)="leave()"
    >
      <button
        slot="start"
        type="button"
        [disabled]="readOnly() || !countryCodes().length"
        [attr.aria-label]="('txt_country' | translate) + ' +' + code()"
        (click)="openList()"
      >
        +{{ code() }}<i class="owicon-arrow-down" aria-hidden="true"></i>
      </button>
    </ion-input>
  `,
  styleUrl: './phone-field.component.scss',
  host: { '[class.read-only]': 'readOnly()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhoneFieldComponent {
  private readonly globals = inject(GlobalService);
  private readonly translation = inject(TranslationService);
  private readonly pickLists = inject(PickListService);

  readonly name = input.required<string>();
  readonly label = input('');
  readonly readOnly = input(false);
  /** The error message. */
  readonly fault = input<string>();
  /** The phone, at each keystroke. */
  readonly selectedCountry = model<PhoneValue>({ value: '', number: '' });
  /** The phone when the user leaves the box, and at each new calling code. */
  readonly left = output<PhoneValue>();

  /** The organisation's own calling code comes first. */
  protected readonly countryCodes = computed(() =>
    readCountryCodes(this.globals.orgSettings.CountryCodes),
  );
  protected readonly code = computed(
    () => this.selectedCountry().value || (this.countryCodes()[0]?.value ?? ''),
  );

  protected typeNumber(number: string): void {
    this.selectedCountry.set({ value: this.code(), number });
  }

  protected leave(): void {
    const codes = this.countryCodes().map(({ value }) => value);
    this.selectedCountry.update((phone) => typedPhone(phone, codes));
    this.left.emit(this.selectedCountry());
  }

  protected async openList(): Promise<void> {
    const entries = this.countryCodes().map((entry) => ({
      ...entry,
      checked: entry.value === this.code(),
    }));
    const title = this.translation.translate('txt_country');
    const country = await this.pickLists.pickOne(entries, { title });
    if (!country) return;
    this.selectedCountry.update(({ number }) => ({ value: country.value, number }));
    this.left.emit(this.selectedCountry());
  }
}
