import { computed, signal } from '@angular/core';
import { storedText } from '#core/functions/custom-form/display';
import { isSelection, tellsWho } from '#core/functions/custom-form/field-values';
import { type RecordVersions, shownParts } from '#core/functions/parts-to-save';
import type { FieldSetting, FormContext, FormValues } from '#core/models/field-setting';
import type { Lead } from '#domain/leads/lead';
import type { LeadFormKind } from '#domain/leads/lead-links';
import type { LeadFormRecord } from '#domain/leads/lead-requests';
import { FilledForm } from '#shared/fields/filled-form';
import type { PartInWords } from '#shared/page/edited-record';
import { forProject } from './form-choices';
import { layOut } from './form-layout';
import { firstFault, type FormFault, storedValues } from './form-record';

/** The lead form while it is filled in. */
export class LeadForm extends FilledForm {
  private readonly invalid = signal(false);

  /** The chosen project; empty while there is none. */
  readonly projectId = computed(() => (this.values()['PropertyId'] as string | undefined) ?? '');
  /** The fields, offering the sources and campaigns of the chosen project. */
  readonly sections = computed(() =>
    layOut(
      this.fields.map((field) => forProject(field, this.projectId())),
      this.kind,
    ),
  );
  /** The input of each field. */
  readonly context = computed<FormContext>(() => ({
    type: this.kind,
    data: this.start,
    invalid: this.invalid(),
  }));

  constructor(
    private readonly fields: readonly FieldSetting[],
    private readonly kind: LeadFormKind,
    private readonly start: Partial<Lead>,
  ) {
    super();
  }

  /**
   * The first fault of the main section, else a date that can't be read. After one, the fields mark what is missing.
   */
  check(): FormFault | undefined {
    const { main, more } = this.sections();
    const unreadable = this.unreadableDate([...main, ...more]);
    const fault =
      firstFault(main, this.values()) ??
      (unreadable && { field: unreadable, message: 'mesg_ValidDate' });
    this.invalid.set(!!fault);
    return fault;
  }

  /** A new lead as it is sent. A copy is a duplicate on purpose, unless it became somebody else's. */
  record(isDuplicateMeant: boolean): LeadFormRecord {
    const isOther = this.fields.some((one) => tellsWho(one) && this.isEntered(one.FieldName));
    const isCopy = this.kind === 'duplicate' && !isOther;
    // Another project may not offer the choices of the copied lead.
    const texts = this.fields.filter((field) => !isSelection(field));
    const values = this.valuesOver(storedValues(this.start, texts));
    return { ...values, Duplicate: isDuplicateMeant || isCopy };
  }

  /** The values of an edited lead, for the decision which of them to save. */
  versions(now: Lead): RecordVersions<FormValues> {
    const before = storedValues(this.start, this.fields);
    const entered = this.valuesOver(before);
    const changed = Object.keys(entered).filter((name) => this.isEntered(name));
    return {
      entered,
      shown: shownParts(changed, { entered, before }),
      before,
      now: storedValues(now, this.fields),
    };
  }

  /** Names a field, with one of its values. */
  inWords(name: string, values: FormValues, datePattern: string): PartInWords {
    const field = this.fields.find(({ FieldName }) => FieldName === name);
    if (!field) return { title: name, text: '' };
    return { title: field.Label, text: storedText(field, values[name], datePattern) };
  }
}
