import { computed, signal } from '@angular/core';
import { tellsWho } from '#core/functions/custom-form/field-values';
import type { FieldSetting, FormContext } from '#core/models/field-setting';
import type { Lead } from '#domain/leads/lead';
import type { LeadFormKind } from '#domain/leads/lead-links';
import type { LeadFormRecord } from '#domain/leads/lead-requests';
import { FilledForm } from '#shared/fields/filled-form';
import { forProject } from './form-choices';
import { layOut } from './form-layout';
import { changesBetween, firstFault, type FormFault } from './form-record';

/** The lead form while it is filled in. */
export class LeadForm extends FilledForm {
  private readonly invalid = signal(false);

  /** The chosen project; empty while there is none. */
  readonly projectId = computed(() => (this.values()['PropertyId'] as string | undefined) ?? '');
  /** The fields, offering the sources and campaigns of the chosen project. */
  readonly sections = computed(() =>
    layOut(this.fields.map((field) => forProject(field, this.projectId()))),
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
      firstFault(main, this.values(), this.kind) ??
      (unreadable && { field: unreadable, message: 'mesg_ValidDate' });
    this.invalid.set(!!fault);
    return fault;
  }

  /** A new lead as it is sent. A copy is a duplicate on purpose, unless it became somebody else's. */
  record(isDuplicateMeant: boolean): LeadFormRecord {
    const isOther = this.fields.some((one) => tellsWho(one) && this.isEntered(one.FieldName));
    const isCopy = this.kind === 'duplicate' && !isOther;
    return { ...this.values(), Duplicate: isDuplicateMeant || isCopy };
  }

  /**
   * An edited lead as it is sent. What others have changed since the form was opened stays, unless the user has changed
   * the same field.
   *
   * @param now The lead as the service has it.
   */
  edited(now: Lead, Duplicate: boolean): LeadFormRecord {
    const untouched = this.fields.filter(({ FieldName }) => !this.isEntered(FieldName));
    const byOthers = changesBetween(this.start, now, untouched);
    return { ...this.values(), ...byOthers, Duplicate, Id: now.Id };
  }
}
