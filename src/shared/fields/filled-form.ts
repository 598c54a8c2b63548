import { signal } from '@angular/core';
import type { CustomFieldType } from '#core/constants/form-codes';
import { tellsWho } from '#core/functions/custom-form/field-values';
import { writeUpdate } from '#core/functions/custom-form/payload';
import { isUnreadable } from '#core/functions/dates';
import { newGuid } from '#core/functions/ids';
import type { FieldSetting, FieldUpdate, FormValues } from '#core/models/field-setting';
import type { Id } from '#core/models/id';

/**
 * A form of configured fields while one person's data is filled in: what the fields have reported, and which of the
 * values the user has changed. Another person's data needs a new form.
 */
export class FilledForm<Values extends FormValues = FormValues> {
  private readonly reported = signal({} as Values);
  /** The values when the user first turned to the form. */
  private snapshot?: Values;
  /** The names of the fields that identify the person. */
  private readonly whoNames = new Set<string>();

  /** Unique to this form. */
  readonly key = newGuid();
  /** The values that the fields have emitted, in the format of records and requests. */
  readonly values = this.reported.asReadonly();

  /** Whether the user has changed anything. */
  get isChanged(): boolean {
    return Object.keys(this.values()).some((name) => this.isEntered(name));
  }

  /** Tells whose data it is: it changes with the name or phone, and no other form has it. */
  get person(): string {
    const names = [...this.whoNames].filter((name) => this.values()[name]);
    return JSON.stringify([this.key, ...names.map((name) => [name, this.values()[name]])]);
  }

  /** Takes what a field reported: its start value, or a new one. */
  take(field: FieldSetting, update: FieldUpdate): void {
    if (tellsWho(field)) this.whoNames.add(field.FieldName);
    const values = { ...this.values() };
    writeUpdate(values, field.Type as CustomFieldType, update);
    this.reported.set(values);
  }

  /** Sets values that no field reports. */
  patch(changes: Partial<Values>): void {
    this.reported.update((values) => ({ ...values, ...changes }));
  }

  /**
   * The values to save over a stored record. A text that the user hasn't changed goes back as it is stored, since its
   * field may report it in another format, or only the part that it can read.
   */
  valuesOver(stored: FormValues): Values {
    const kept = Object.entries(stored).filter(
      ([name, text]) =>
        text && typeof text === 'string' && name in this.values() && !this.isEntered(name),
    );
    return { ...this.values(), ...Object.fromEntries(kept) };
  }

  /** The user turns to the form: all that was reported so far are start values. */
  begin(): void {
    this.snapshot ??= this.values();
  }

  /** Whether the user has changed a value. A box that was entered and left as it was is no change. */
  isEntered(name: string): boolean {
    return !!this.snapshot && !isSame(this.values()[name], this.snapshot[name]);
  }

  /** The first of these fields with a date that can't be read. */
  protected unreadableDate(fields: readonly FieldSetting[]): FieldSetting | undefined {
    return fields.find(({ FieldName }) => isUnreadable(this.values()[FieldName]));
  }
}

/** A number box emits a number, where the record may have the same value as a text. */
function isSame(value: unknown, before: unknown): boolean {
  const [text, old] = [value, before].map((one) => String((one as Id | null | undefined) ?? ''));
  return text === old || (typeof value === 'number' && !!old && Number(old) === value);
}
