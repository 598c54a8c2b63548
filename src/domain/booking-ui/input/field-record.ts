import { computed, type Signal, signal, untracked } from '@angular/core';
import { emptyBindings, fillBindings } from '#core/functions/custom-form/bindings';
import { checkBindings, type FieldStates } from '#core/functions/custom-form/checks';
import { isFilled } from '#core/functions/custom-form/field-values';
import type { FieldSetting, FormCheckResult, FormValues } from '#core/models/field-setting';
import type { Translate } from '#core/models/translate';

type Fields = readonly FieldSetting[] | null | undefined;

/** The values of one section of a form while they are edited, by field name, and the marks of its last check. */
export class FieldRecord {
  private readonly record = signal<Readonly<FormValues>>({});
  private readonly marks = signal<ReadonlySet<string>>(new Set());
  private readonly changed = signal<ReadonlySet<string>>(new Set());
  /** A signal for each field, so that a keystroke renders no other. */
  private readonly entries = new Map<string, Signal<unknown>>();

  /** The values come from a stored record. */
  isStored = false;
  /** All values. It changes at each keystroke: a template reads `get`. */
  readonly values = this.record.asReadonly();
  /** The user has changed a field. */
  readonly edited = computed(() => this.changed().size > 0);

  constructor(values: FormValues = {}) {
    this.record.set({ ...values });
  }

  /** The value of a field; a reader depends on that field alone. */
  get(name: string): unknown {
    const entry = this.entries.get(name) ?? computed(() => this.record()[name]);
    this.entries.set(name, entry);
    return entry();
  }

  /** Sets a value for the form; that is no edit. */
  set(name: string, value: unknown): void {
    this.patch({ [name]: value });
  }

  /** Sets a value for the user. */
  enter(name: string, value: unknown): void {
    this.set(name, value);
    this.changed.update((names) => new Set([...names, name]));
  }

  /** Whether the user has changed this field. */
  isEntered(name: string): boolean {
    return this.changed().has(name);
  }

  /** Sets some values and keeps the others. */
  patch(values: FormValues): void {
    this.record.update((record) => ({ ...record, ...values }));
  }

  /** Starts over with these values: unmarked and unedited. */
  replace(values: FormValues = {}): void {
    this.record.set({ ...values });
    this.isStored = false;
    this.changed.set(new Set());
    this.clearMarks();
  }

  /** Takes these fields' values from a stored record. Returns whether there were any. */
  fill(fields: Fields, stored: FormValues, callingCodes: readonly string[]): boolean {
    const values: FormValues = {};
    const filled = fillBindings(fields, stored, values, callingCodes);
    this.patch(values);
    this.isStored = Object.values(stored).some(isFilled);
    return filled;
  }

  /** Empties these fields. */
  empty(fields: Fields): void {
    const values = { ...untracked(this.record) };
    emptyBindings(fields, values);
    this.record.set(values);
  }

  /** Checks these fields and marks those that fail. The message is the one given, or a more exact one. */
  check(
    fields: Fields,
    message: string,
    translate: Translate,
  ): Pick<FormCheckResult, 'valid' | 'message'> {
    const failing: FieldStates = {};
    const result = checkBindings(fields ?? [], this.record(), failing, message, translate);
    const isChecked = (name: string) => fields?.some(({ FieldName }) => FieldName === name);
    const others = [...this.marks()].filter((name) => !isChecked(name));
    this.marks.set(new Set([...others, ...Object.keys(failing)]));
    return result;
  }

  /** Marks fields as refused; each shows it while its value is missing or malformed. */
  mark(...names: string[]): void {
    this.marks.update((marks) => new Set([...marks, ...names]));
  }

  isMarked(name: string): boolean {
    return this.marks().has(name);
  }

  clearMarks(): void {
    this.marks.set(new Set());
  }
}
