import type { DocumentSlot } from '#core/models/document-slot';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import type { BallotConfig } from '#domain/projects/records/project-settings';

/** What a project asks for on its ballots. */
export interface BallotSetup {
  projectId: Id;
  ballotFields: readonly FieldSetting[];
  buyerFields: readonly FieldSetting[];
  ballotTemplates: readonly DocumentSlot[];
  buyerTemplates: readonly DocumentSlot[];
  showsInterests: boolean;
  showsPriorities: boolean;
  /** The largest number of slots in each unit list. */
  maxUnits: number;
  /** The launch has begun: units have a status, and the priorities are fixed. */
  isLaunched: boolean;
}

/** Consecutive fields under one heading. */
export interface FieldGroup {
  heading?: string;
  fields: FieldSetting[];
}

/** The form's settings, from the project's ballot settings. */
export function formSettings(config: BallotConfig) {
  const payments = (config.PaymentType ?? []).map(({ Id, Name }) => ({
    Value: Number(Id),
    Label: Name,
  }));
  const withPayments = (field: FieldSetting) =>
    field.FieldName === 'PaymentMethod'
      ? { ...field, SelectionValues: [...(field.SelectionValues ?? []), ...payments] }
      : field;
  const shows = (section: string) =>
    !!config.SectionConfig?.find(({ FieldName }) => FieldName.includes(section))?.Required;
  return {
    ballotFields: (config.BallotFieldSettings ?? []).map(withPayments),
    buyerFields: config.BuyerFieldSettings ?? [],
    showsInterests: shows('Interest'),
    showsPriorities: shows('UnitPriority'),
    isLaunched: !!config.StartLaunchEvent,
  } satisfies Partial<BallotSetup>;
}

/** Splits fields into groups by their fieldset. A field without one joins the group before it. */
export function groupFields(fields: readonly FieldSetting[], translate: Translate): FieldGroup[] {
  const groups: FieldGroup[] = [];
  for (const field of fields) {
    const fieldset = field.FieldsetName;
    const heading = fieldset && translate(`lbl_${fieldset.slice(fieldset.indexOf('.') + 1)}`);
    const last = groups.at(-1);
    if (last && (!heading || heading === last.heading)) last.fields.push(field);
    else groups.push({ heading, fields: [field] });
  }
  return groups;
}
