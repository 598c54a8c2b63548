import { computed, signal } from '@angular/core';
import type { CustomFieldType } from '#core/constants/form-codes';
import { differs } from '#core/functions/custom-form/field-values';
import { writeUpdate } from '#core/functions/custom-form/payload';
import type {
  FieldSetting,
  FieldUpdate,
  FormContext,
  FormValues,
} from '#core/models/field-setting';
import type { Lead } from '#domain/leads/lead';
import type { LeadFormKind } from '#domain/leads/lead-links';
import type { LeadFormRecord } from '#domain/leads/lead-requests';
import { forProject } from './form-choices';
import { layOut } from './form-layout';
import { firstFault, type FormFault, keepingStoredChoices } from './form-record';

/** The lead form while it is filled in: its fields, and what they have reported. */
export class LeadForm {
  private readonly values = signal<FormValues>({});
  private readonly invalid = signal(false);
  /** The values when the user first turned to the form. */
  private snapshot?: FormValues;

  /** The chosen project; empty while there is none. */
  readonly projectId = computed(() => (this.entered()['PropertyId'] as string | undefined) ?? '');
  /** The fields, offering the sources and campaigns of the chosen project. */
  readonly sections = computed(() =>
    layOut(this.fields.map((field) => forProject(field, this.projectId()))),
  );
  /** What each field is told. */
  readonly context = computed<FormContext>(() => ({
    type: this.kind,
    data: this.start,
    invalid: this.invalid(),
  }));

  constructor(
    private readonly fields: readonly FieldSetting[],
    private readonly kind: LeadFormKind,
    private readonly start: Partial<Lead>,
  ) {}

  /** Whether the user has changed anything. */
  get isChanged(): boolean {
    return !!this.snapshot && differs(this.values(), this.snapshot);
  }

  /** Takes what a field reported: its start value, or a new one. */
  take({ Type }: FieldSetting, update: FieldUpdate): void {
    const values = { ...this.values() };
    writeUpdate(values, Type as CustomFieldType, update);
    this.values.set(values);
  }

  /** The user turns to the form: all that was reported so far are start values. */
  begin(): void {
    this.snapshot ??= this.values();
  }

  /** The first fault of the main section. After one, the fields mark what they lack. */
  check(): FormFault | undefined {
    const fault = firstFault(this.sections().main, this.toSend(), this.kind);
    this.invalid.set(!!fault);
    return fault;
  }

  /** The lead as it is sent. A copy is a duplicate on purpose. */
  record(duplicateAccepted: boolean): LeadFormRecord {
    const Duplicate = duplicateAccepted || this.kind === 'duplicate';
    return { ...this.toSend(), Duplicate, ...(this.kind === 'edit' && { Id: this.start.Id }) };
  }

  private toSend(): FormValues {
    const { main, more } = this.sections();
    return this.entered([...main, ...more]);
  }

  private entered(offered = this.fields): FormValues {
    const values = this.values();
    return this.kind === 'edit' ? keepingStoredChoices(offered, values, this.start) : values;
  }
}
