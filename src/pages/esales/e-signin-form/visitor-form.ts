import { computed, signal } from '@angular/core';
import type { CustomFieldType } from '#core/constants/form-codes';
import type { ErrorLog } from '#core/feedback/error-log';
import { checkValues } from '#core/functions/custom-form/checks';
import { differs } from '#core/functions/custom-form/field-values';
import { writeUpdate } from '#core/functions/custom-form/payload';
import { newGuid } from '#core/functions/ids';
import type { ModalPageInputs } from '#core/modals/modal-pages';
import type { FieldSetting, FieldUpdate, FormContext } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import { splitFields } from '#domain/leads/form-sections';
import { withCampaignsOf } from '#domain/leads/project-ties';
import { firstSlot, UnitSlots, USUAL_LIMIT } from '#domain/units/unit-slots/unit-slots';
import type { ESignInInfo, ESignInRequest } from './e-signin.service';
import { PROJECT_FIELD, withProjectFirst } from './visitor-fields';

/** What each visitor's form starts from. */
export interface VisitorSetup {
  fields: readonly FieldSetting[];
  /** Empty presets none. */
  projectId: string;
  /** What a field named "AgentId" starts with. */
  agentId: Id;
  /** The unit that the visitor enquires about. */
  enquiry?: ModalPageInputs['visitorForm']['unitInterestInfo'];
  translate: (key: string) => string;
  log: ErrorLog;
}

/** One visitor's form while it is filled in. The next visitor gets a new one, so that nothing of this one is left. */
export class VisitorForm {
  private readonly values = signal<ESignInInfo>({ SendCommunication: true });
  private readonly invalid = signal(false);
  private readonly fields: readonly FieldSetting[];
  private readonly start: FormContext['data'];
  /** The values when the user first turned to the form. */
  private snapshot?: ESignInInfo;

  /** Tells the template to build the inputs anew: they read their start values only once. */
  readonly key = newGuid();
  /** Only an enquiry about a unit has them. */
  readonly units?: UnitSlots;
  /** The ids of the chosen projects, parted by commas; none before the field has reported. */
  readonly projectIds = computed(() => this.values()[PROJECT_FIELD] as string | undefined);
  /** The fields, offering the campaigns of the chosen projects. */
  readonly sections = computed(() => {
    const chosen = this.projectIds()?.split(',');
    const offered = chosen ? withCampaignsOf(this.fields, chosen, this.setup.log) : this.fields;
    return splitFields(offered, ['CampaignId']);
  });
  /** What each field is told. */
  readonly context = computed<FormContext>(() => ({
    type: 'create',
    data: this.start,
    invalid: this.invalid(),
  }));

  constructor(readonly setup: VisitorSetup) {
    const { fields, projectId, agentId, enquiry, translate } = setup;
    this.fields = withProjectFirst(fields, projectId);
    this.start = { AgentId: agentId };
    if (!enquiry) return;
    const first = firstSlot(enquiry.unitId, enquiry.unitName, translate);
    this.units = new UnitSlots(enquiry.maxUnit || USUAL_LIMIT, [first]);
  }

  /** Whether the user has changed anything. */
  get isChanged(): boolean {
    return (!!this.snapshot && differs(this.values(), this.snapshot)) || !!this.units?.changed();
  }

  /** The user turns to the form: all that was reported so far are start values. */
  begin(): void {
    this.snapshot ??= this.values();
  }

  /** Takes what a field reported: its start value, or a new one. */
  take({ Type }: FieldSetting, update: FieldUpdate): void {
    const values = { ...this.values() };
    writeUpdate(values, Type as CustomFieldType, update);
    this.values.set(values);
  }

  /** Sets values that no field reports. */
  patch(changes: Partial<ESignInInfo>): void {
    this.values.update((values) => ({ ...values, ...changes }));
  }

  /** The first fault of the main list. After one, the fields mark what they lack. */
  check(): { field: FieldSetting; message: string } | undefined {
    const { main } = this.sections();
    const { valid, message, index } = checkValues(this.values(), main, this.setup.translate);
    const field = valid ? undefined : main[index];
    this.invalid.set(!!field);
    return field && { field, message };
  }

  /** The visitor as sent. */
  request(): ESignInRequest {
    const Units = this.units?.held().map(({ UnitId }) => UnitId);
    return { ESignInInfo: this.values(), ...(Units && { Units }) };
  }
}
