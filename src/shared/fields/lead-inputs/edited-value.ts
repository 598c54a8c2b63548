import { computed, linkedSignal, type Signal } from '@angular/core';
import { CustomFieldType } from '#core/constants/form-codes';
import { bareNumber, readNumber } from '#core/functions/amounts';
import { writeUpdate } from '#core/functions/custom-form/payload';
import type { DateValue } from '#core/functions/dates';
import type {
  FieldOption,
  FieldSetting,
  FieldUpdate,
  FormValues,
} from '#core/models/field-setting';
import type { PhoneValue } from '#core/models/phone-value';
import type { DateChange } from '#shared/pickers/date-time/date-time.component';
import { chosenOptions, type FieldValue } from '../stored-value';

const noPhone: PhoneValue = { value: '', number: '' };

/** The value of a field while it is edited: as each control shows it, and as the form gets it. */
export class EditedValue {
  constructor(
    private readonly field: Signal<FieldSetting>,
    /** How numbers are written. */
    private readonly culture: () => string,
    private readonly send: (update: FieldUpdate) => void,
  ) {}

  /** The text of a field that a screen built itself; a new record with the same text must not undo what is being typed. */
  private readonly ownText = computed(() => this.field().data);
  /** Also follows the user's typing, which isn't emitted yet. */
  readonly value = linkedSignal<FieldValue>(() => this.ownText());
  /** The last value emitted, as forms store it. */
  private reported = '';
  /** What `show` has put into a text box. */
  private shownText = '';

  readonly text = computed(() => String((this.value() as string | number | undefined) ?? ''));
  readonly date = computed(() => this.value() as DateValue | undefined);
  readonly phone = computed(() => (this.value() as PhoneValue | undefined) ?? noPhone);
  readonly choice = computed(() => chosenOptions(this.value()));
  readonly isList = computed(() => this.field().Type === CustomFieldType.Selection_Multiple);
  private readonly isNumber = computed(() => this.field().Type === CustomFieldType.Number);

  /** Shows a value and emits it; none shows the field's own text and emits nothing. */
  show(value: FieldValue): void {
    this.value.set(this.boxed(value) ?? this.ownText());
    this.shownText = this.text();
    if (value !== undefined) this.report(value);
  }

  /** The user has left a text box. If a number box still has its text, that stays: it may be a stored "1.2M". */
  leaveText(text: string): void {
    if (this.isNumber() && text === this.shownText) return;
    this.show(this.isNumber() ? (readNumber(text, this.culture()) ?? '') : text);
  }

  /** The user has left a phone box; a calling code alone isn't a phone number. */
  leavePhone(phone: PhoneValue): void {
    this.value.set(phone);
    this.report(phone.number ? phone : {});
  }

  pick(options: FieldOption[]): void {
    this.show(this.isList() ? options : (options[0] ?? {}));
  }

  setDate({ date }: DateChange): void {
    this.value.set(date ?? '');
    this.tell({ type: this.field().FieldName, changedDate: date });
  }

  /** Whether a form's value is the one that this field emitted. */
  isOwn(stored: unknown): boolean {
    return String(stored) === this.reported;
  }

  /** A value as its control shows it. */
  private boxed(value: FieldValue): FieldValue {
    const isNumber = this.isNumber() && value !== undefined;
    return isNumber ? bareNumber(value as string | number, this.culture()) : value;
  }

  private report(value: FieldValue): void {
    const type = this.field().FieldName;
    this.tell(value instanceof Date ? { type, changedDate: value } : { type, modal: value });
  }

  private tell(update: FieldUpdate): void {
    const values: FormValues = {};
    writeUpdate(values, this.field().Type as CustomFieldType, update);
    this.reported = String((values[update.type] as DateValue | undefined) ?? '');
    this.send(update);
  }
}
