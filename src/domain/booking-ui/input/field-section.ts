import { computed, signal } from '@angular/core';
import { isOptional, isRequired } from '#core/functions/custom-form/field-values';
import { requestValues } from '#core/functions/custom-form/payload';
import type { FieldSetting, FormValues } from '#core/models/field-setting';
import { FieldRecord } from './field-record';

/** Some fields, and the record that their inputs write into. */
export interface FieldPart {
  fields: () => readonly FieldSetting[];
  record: FieldRecord;
}

/** Configured fields: the compulsory ones, and optional ones that count only while they are shown. */
export class FieldSection {
  readonly compulsory: FieldPart = {
    fields: computed(() => this.fields().filter(isRequired)),
    record: new FieldRecord(),
  };
  readonly optional: FieldPart = {
    fields: computed(() => this.fields().filter(isOptional)),
    record: new FieldRecord(),
  };
  private readonly isOpen = signal(false);

  readonly showsOptional = this.isOpen.asReadonly();
  /** Whether there is anything to show. */
  readonly hasFields = computed(() => this.parts.some(({ fields }) => fields().length));

  constructor(private readonly fields: () => readonly FieldSetting[]) {}

  get parts(): FieldPart[] {
    return [this.compulsory, this.optional];
  }

  /** The parts that are checked and sent. */
  shownParts(): FieldPart[] {
    return this.isOpen() ? this.parts : [this.compulsory];
  }

  /** Whether the user has changed a field, or one of those that count. */
  isEdited(counts: (field: FieldSetting) => boolean = () => true): boolean {
    return this.parts.some(({ fields, record }) =>
      fields().some((field) => counts(field) && record.isEntered(field.FieldName)),
    );
  }

  addOptional(): void {
    this.isOpen.set(true);
  }

  /** Hides the optional fields and drops their values. */
  removeOptional(): void {
    this.isOpen.set(false);
    this.optional.record.replace();
  }

  /** Starts over with the values of a stored record. */
  fill(stored: FormValues, callingCodes: readonly string[]): void {
    const [, hasOptional = false] = this.parts.map(({ fields, record }) => {
      record.replace();
      return record.fill(fields(), stored, callingCodes);
    });
    this.isOpen.set(hasOptional);
  }

  /** Sets the values that a function has for each part's fields. One for an optional field shows that part. */
  patch(valuesFor: (fields: readonly FieldSetting[]) => FormValues): void {
    for (const part of this.parts) {
      const values = valuesFor(part.fields());
      part.record.patch(values);
      if (part === this.optional && Object.keys(values).length) this.addOptional();
    }
  }

  /** The values as a request carries them. */
  requestValues(): FormValues {
    return this.shownParts().reduce<FormValues>(
      (all, { fields, record }) => ({ ...all, ...requestValues(fields(), record.values()) }),
      {},
    );
  }
}
