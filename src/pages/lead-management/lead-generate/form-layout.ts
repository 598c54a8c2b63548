import type { FieldSetting } from '#core/models/field-setting';
import { type FormSections, splitFields } from '#domain/leads/form-sections';
import type { LeadFormKind } from '#domain/leads/lead-links';

/** Sorts the configured fields into the sections, with source and campaign right after the project. */
export function layOut(fields: readonly FieldSetting[]): FormSections {
  return splitFields(fields, ['SourceId', 'CampaignId']);
}

/** Whether a field is hidden. It still exists, and emits its value. */
export function isHidden({ FieldName }: FieldSetting, kind: LeadFormKind): boolean {
  const changedElsewhere = kind === 'edit' ? ['StatusId', 'StageId', 'PropertyId'] : [];
  return FieldName === 'Comment' || changedElsewhere.includes(FieldName);
}
