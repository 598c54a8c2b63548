import { computed, signal } from '@angular/core';
import type { ErrorLog } from '#core/feedback/error-log';
import { checkValues } from '#core/functions/custom-form/checks';
import type { ModalPageInputs } from '#core/modals/modal-pages';
import type { FieldSetting, FormContext } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { splitFields } from '#domain/leads/form-sections';
import { withCampaignsOf } from '#domain/leads/project-ties';
import { firstSlot, UnitSlots, USUAL_LIMIT } from '#domain/units/unit-slots/unit-slots';
import { FilledForm } from '#shared/fields/filled-form';
import type { ESignInInfo, ESignInRequest } from './e-signin.service';
import { PROJECT_FIELD, withProjectFirst } from './visitor-fields';

/** The initial values of each visitor's form. */
export interface VisitorSetup {
  fields: readonly FieldSetting[];
  /** Empty presets none. */
  projectId: string;
  /** The initial value of a field named "AgentId". */
  agentId: Id;
  /** The unit that the visitor enquires about. */
  enquiry?: ModalPageInputs['visitorForm']['unitInterestInfo'];
  translate: Translate;
  log: ErrorLog;
}

/** One visitor's form while it is filled in. The next visitor gets a new one, so that nothing of this one is left. */
export class VisitorForm extends FilledForm<ESignInInfo> {
  private readonly invalid = signal(false);
  private readonly fields: readonly FieldSetting[];
  private readonly start: FormContext['data'];

  /** Only an enquiry about a unit has them. */
  readonly units?: UnitSlots;
  /** The ids of the chosen projects, separated by commas; none before the field has emitted a value. */
  readonly projectIds = computed(() => this.values()[PROJECT_FIELD] as string | undefined);
  /** The fields, offering the campaigns of the chosen projects. */
  readonly sections = computed(() => {
    const chosen = this.projectIds()?.split(',');
    const offered = chosen ? withCampaignsOf(this.fields, chosen, this.setup.log) : this.fields;
    return splitFields(offered, ['CampaignId']);
  });
  /** The input of each field. */
  readonly context = computed<FormContext>(() => ({
    type: 'create',
    data: this.start,
    invalid: this.invalid(),
  }));

  constructor(readonly setup: VisitorSetup) {
    super();
    const { fields, projectId, agentId, enquiry, translate } = setup;
    this.patch({ SendCommunication: true });
    this.fields = withProjectFirst(fields, projectId);
    this.start = { AgentId: agentId };
    if (!enquiry) return;
    const first = firstSlot(enquiry.unitId, enquiry.unitName, translate);
    this.units = new UnitSlots(enquiry.maxUnit || USUAL_LIMIT, [first]);
  }

  override get isChanged(): boolean {
    return super.isChanged || !!this.units?.changed();
  }

  /** The first fault of the main list, else a date that can't be read. After one, the fields mark what is missing. */
  check(): { field: FieldSetting; message: string } | undefined {
    const { main, more } = this.sections();
    const { translate } = this.setup;
    const { valid, message, index } = checkValues(this.values(), main, translate);
    const field = valid ? this.unreadableDate(more) : main[index];
    this.invalid.set(!!field);
    return field && { field, message: valid ? translate('mesg_ValidDate') : message };
  }

  /** The visitor as sent, with the answer about a duplicate. */
  request(answer: Partial<ESignInInfo> = {}): ESignInRequest {
    const Units = this.units?.chosen().map(({ UnitId }) => UnitId);
    return { ESignInInfo: { ...this.values(), ...answer }, ...(Units && { Units }) };
  }
}
