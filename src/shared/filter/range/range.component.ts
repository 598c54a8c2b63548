import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { IonRange } from '@ionic/angular/ion-range';
import { bareNumber, readNumber, withPrefix } from '#core/functions/amounts';
import type { FilterValue } from '#core/models/filter';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { chosenBounds } from './chosen-bounds';

/** Two knobs on a line and two boxes for the bounds of a range. */
@Component({
  selector: 'app-nv-range',
  imports: [IonRange, TranslatePipe],
  templateUrl: './range.component.html',
  styleUrl: './range.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'label()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvRangeComponent {
  readonly data = input<FilterValue>();
  /** The name of the range, for screen readers. */
  readonly label = input<string>();
  /** The record with new bounds. */
  readonly dataChange = output<FilterValue>();

  private readonly texts = inject(OrganisationTexts);

  private readonly record = linkedSignal(this.data);
  private readonly culture = computed(
    () => this.record()?.CultureInfo || this.texts.culture().culture,
  );
  /** The box that the user types in, with what it showed when they began. */
  private readonly typing = signal<{ box: 'min' | 'max'; start: string } | undefined>(undefined);

  protected readonly knobValues = computed(() => chosenBounds(this.record()));
  protected readonly selectedMinText = computed(() => this.textOf('min', this.knobValues().lower));
  protected readonly selectedMaxText = computed(() => this.textOf('max', this.knobValues().upper));

  /** Takes the positions of the knobs, even when the code has set them. */
  onChange({ lower, upper }: { lower: number; upper: number }): void {
    const { Max = 100 } = this.record() ?? {};
    // The last step may be shorter than the others, and a knob at the end means the limit.
    this.take(lower, upper > Max - 1 ? Max : upper);
  }

  onFocus(box: 'min' | 'max'): void {
    const { lower, upper } = this.knobValues();
    this.typing.set({ box, start: this.bare(box === 'min' ? lower : upper) });
  }

  /** Reads the typed lower bound. */
  transformAmountMin(box: HTMLInputElement): void {
    const { lower, upper } = this.knobValues();
    const typed = this.readBox(box);
    this.take(typed >= (this.record()?.Min ?? 0) && typed <= upper ? typed : lower, upper);
  }

  /** Reads the typed upper bound. */
  transformAmountMax(box: HTMLInputElement): void {
    const { lower, upper } = this.knobValues();
    const typed = this.readBox(box);
    this.take(lower, typed >= lower && typed <= (this.record()?.Max ?? 100) ? typed : upper);
  }

  /** The number in a box, or none. The box shows its bound again. */
  private readBox(box: HTMLInputElement): number {
    const typed = readNumber(box.value, this.culture()) ?? NaN;
    box.value = this.typing()?.start ?? ''; // what the binding believes it shows
    this.typing.set(undefined);
    return typed;
  }

  private take(SelectedMin: number, SelectedMax: number): void {
    const { lower, upper } = this.knobValues();
    if (SelectedMin === lower && SelectedMax === upper) return;
    const record = { ...this.record(), SelectedMin, SelectedMax };
    this.record.set(record);
    this.dataChange.emit(record);
  }

  private textOf(box: 'min' | 'max', bound: number): string {
    const typing = this.typing();
    return typing?.box === box ? typing.start : this.boundText(bound);
  }

  private boundText(bound: number): string {
    const { Prefix, Suffix, CurrencyCode, CurrencySymbol } = this.record() ?? {};
    if (!Prefix) return `${this.bare(bound)} ${Suffix ?? ''}`.trim();
    const start = CurrencySymbol || CurrencyCode || '';
    const text = this.texts.money(bound, { culture: this.culture(), currency: CurrencyCode });
    return text ? withPrefix(start, text) : `${start}0`;
  }

  private bare(bound: number): string {
    return bareNumber(bound, this.culture());
  }
}
