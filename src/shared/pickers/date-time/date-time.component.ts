import {
  ChangeDetectionStrategy,
  Component,
  computed,
  forwardRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { ErrorLog } from '#core/feedback/error-log';
import {
  type DateValue,
  formatDateAs,
  isUnreadable,
  readDay,
  UNREADABLE_DATE,
} from '#core/functions/dates';
import { Modals } from '#core/modals/modals';
import { OrganisationTexts } from '#core/organisation/organisation-texts';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { RefusedDirective } from '#shared/directives/refused.directive';
import { NvCalendarComponent } from '../calendar/calendar.component';
import { TimeWheel } from './time-wheel.service';
import { asDate, completeDate, isWithinYears } from './typed-date';
import { atTime, completeTime, readTime } from './typed-time';

/** The output of a date-time field. */
export interface DateChange {
  /** Absent when the field was emptied, `UNREADABLE_DATE` when the text is no date. */
  date?: Date;
  /** The text on show. */
  dateString?: string;
  valid: boolean;
}

/**
 * A form field for a day or a time of day, typed or picked. Screens keep its value by `dateChanged`, in forms too. They
 * pass an unreadable date back in like any other: then the typed text stays, marked, and their check refuses it.
 */
@Component({
  selector: 'app-nv-datetime',
  imports: [IonInput, RefusedDirective, TranslatePipe],
  templateUrl: './date-time.component.html',
  styles: `
    :host {
      display: block;
    }

    button {
      position: relative;
      inset-inline-end: -12px;
      color: var(--nv-ink-2);
    }
  `,
  host: { '[class.invalid-field]': '!valid()' },
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => NvDatetimeComponent), multi: true },
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvDatetimeComponent implements ControlValueAccessor {
  private readonly translation = inject(TranslationService);
  private readonly modals = inject(Modals);
  private readonly texts = inject(OrganisationTexts);
  private readonly timeWheel = inject(TimeWheel);
  private readonly errorLog = inject(ErrorLog);

  /** The value; now, for a field that is bound to nothing. */
  readonly nvDate = input<DateValue | null | undefined>(new Date());
  readonly type = input<'date' | 'time'>('date');
  readonly label = input('');
  readonly required = input(false, {
    transform: (flag: boolean | number | string | undefined) =>
      flag === true || flag === 1 || flag === 'true',
  });
  /** False: the form's check refused the field. */
  readonly isValid = input(true);
  /** Shown, but not to be changed. */
  readonly readOnly = input(false);
  /** Only the years of the bounds count. */
  readonly minDate = input(new Date(1900, 1, 1));
  readonly maxDate = input(new Date(2100, 1, 1));
  readonly dateChanged = output<DateChange>();

  private readonly value = linkedSignal(() => asDate(this.nvDate()));
  private readonly formDisabled = signal(false);

  protected readonly INVALID_TIME = 'Please choose a valid time.';
  protected readonly isTime = computed(() => this.type() === 'time');
  protected readonly format = computed(() => (this.isTime() ? 'hh:mm a' : this.texts.datePattern));
  protected readonly text = linkedSignal<{ value: Date | null; isKept: boolean }, string>({
    source: () => ({ value: this.value(), isKept: isUnreadable(this.nvDate()) }),
    computation: ({ value, isKept }, before) =>
      isKept && before ? before.value : this.textOf(value),
  });
  protected readonly valid = linkedSignal(() => this.isValid() && !isUnreadable(this.nvDate()));
  protected readonly locked = computed(() => this.readOnly() || this.formDisabled());
  protected readonly caption = computed(() => {
    const label =
      this.label() || this.translation.translate(this.isTime() ? 'lbl_Time' : 'lbl_Date');
    return `${label} (${this.format().toUpperCase()})${this.required() ? '*' : ''}`;
  });
  /** Room for the longest date of the pattern and one key more; September has the longest name. */
  protected readonly maxLength = computed(
    () => 1 + Math.max(...[8, 11].map((month) => this.textOf(new Date(2026, month, 30)).length)),
  );
  /** Digits are enough for all patterns but those with names of months. */
  protected readonly keypad = computed(() =>
    this.isTime() || this.format().includes('MMM') ? 'text' : 'numeric',
  );

  writeValue(value: DateValue | null | undefined): void {
    this.show(asDate(value));
  }
  setDisabledState(disabled: boolean): void {
    this.formDisabled.set(disabled);
  }
  registerOnChange(): void {
    // Forms get the value by `dateChanged`.
  }
  registerOnTouched(): void {
    // Forms get the value by `dateChanged`.
  }

  protected completeText(box: HTMLIonInputElement): void {
    const typed = String(box.value ?? '');
    const text = this.isTime()
      ? completeTime(typed, this.text())
      : completeDate(typed, this.text(), this.format());
    this.text.set(text);
    box.value = text; // the binding sees no change when a keystroke was taken back
  }

  /** Reads the typed text once the user leaves the box. What was left as it was isn't reported. */
  protected readText(): void {
    const text = this.text().trim();
    const value = this.value();
    const isAsBefore = text === this.textOf(value);
    if (isAsBefore && this.valid() && (text || !this.required())) return;
    if (!text) this.takeNothing();
    else if (value && isAsBefore) this.take(value);
    else if (this.isTime()) this.readTypedTime(text);
    else this.readTypedDate(text);
  }

  protected async pick({ target }: Event): Promise<void> {
    // The picker starts with what was typed. On iOS a tap on the icon leaves the focus in the box.
    (target as HTMLElement).closest('ion-input')?.querySelector('input')?.blur();
    try {
      if (this.isTime()) await this.timeWheel.open(this.shownValue(), this.take);
      else await this.openCalendar();
    } catch (error) {
      this.errorLog.write(String(error));
    }
  }

  private openCalendar(): Promise<void> {
    const inputs = {
      date: this.shownValue() ?? new Date(),
      minDate: this.minDate(),
      maxDate: this.maxDate(),
    };
    return this.modals.open(NvCalendarComponent, inputs, ({ data }) => {
      if (data?.selectedDate) this.take(data.selectedDate);
    });
  }

  private readTypedDate(text: string): void {
    const date = readDay(text, this.format());
    if (date && isWithinYears(date, this.minDate(), this.maxDate())) this.take(date);
    else this.refuse({ date: UNREADABLE_DATE });
  }

  private readTypedTime(text: string): void {
    const time = readTime(text);
    if (time) this.take(atTime(this.value() ?? new Date(), time));
    else this.refuse();
  }

  private readonly take = (date: Date): void => {
    this.show(date);
    this.dateChanged.emit({ date, dateString: this.text(), valid: true });
  };

  private takeNothing(): void {
    if (this.required()) return this.refuse();
    this.show(null);
    this.dateChanged.emit({ dateString: '', valid: true });
  }

  private refuse(change: Pick<DateChange, 'date'> = {}): void {
    this.valid.set(false);
    this.dateChanged.emit({ ...change, valid: false });
  }

  private show(date: Date | null): void {
    this.value.set(date);
    this.text.set(this.textOf(date));
    this.valid.set(true);
  }

  private shownValue(): Date | null {
    return this.text() ? this.value() : null;
  }

  private textOf(date: Date | null): string {
    return date ? formatDateAs(date, this.format()) : '';
  }
}
