import type { FieldSetting } from '#core/models/field-setting';
import { type FormSections, splitFields } from '#domain/leads/form-sections';
import type { LeadFormKind } from '#domain/leads/lead-links';

/**
 * Sorts the configured fields into the sections, with source and campaign right after the project. Nobody could fill a
 * hidden field, so none is required: a lead without a project could never be edited, or would get a default one.
 */
export function layOut(fields: readonly FieldSetting[], kind: LeadFormKind): FormSections {
  const { main, more } = splitFields(fields, ['SourceId', 'CampaignId']);
  const fillable = (field: FieldSetting) =>
    isHidden(field, kind) ? { ...field, Required: false } : field;
  return { main: main.map(fillable), more: more.map(fillable) };
}

/** Whether a field is hidden. It still exists, and emits its value. */
export function isHidden({ FieldName }: FieldSetting, kind: LeadFormKind): boolean {
  const changedElsewhere = kind === 'edit' ? ['StatusId', 'StageId', 'PropertyId'] : [];
  return FieldName === 'Comment' || changedElsewhere.includes(FieldName);
}
