import { CustomFieldType } from '#core/constants/form-codes';
import { hasStored } from '#core/functions/custom-form/field-values';
import { storedText } from '#core/functions/custom-form/display';
import type { FieldSetting } from '#core/models/field-setting';
import type { Lead } from '#domain/leads/lead';

/** A field of the lead form with the lead's value, ready to show. */
export interface DetailRow {
  name: string;
  label: string;
  text: string;
}

/** The header shows these. */
const NEVER_SHOWN = ['StatusId', 'StageId'];

/** The lead's filled fields: the required and personal ones, and those that are folded away. */
export function detailRows(
  fields: readonly FieldSetting[],
  lead: Lead,
  datePattern: string,
): { main: DetailRow[]; more: DetailRow[] } {
  const rows = (personal: boolean, required: boolean): DetailRow[] =>
    fields
      .filter((field) => (field.FieldsetName === 'particulars') === personal)
      .filter((field) => !!field.Required === required)
      .filter((field) => hasStored(field, lead[field.FieldName]))
      .filter(({ FieldName }) => !NEVER_SHOWN.includes(FieldName))
      .sort((a, b) => (a.DisplayOrder ?? 0) - (b.DisplayOrder ?? 0))
      .map((field) => ({
        name: field.FieldName,
        label: field.Label,
        text: textOf(field, lead, datePattern),
      }))
      .filter(({ text }) => text);
  const main = [...rows(true, true), ...rows(false, true), ...rows(true, false)];
  return { main: main.filter(({ name }) => name !== 'PropertyId'), more: rows(false, false) };
}

function textOf(field: FieldSetting, lead: Lead, datePattern: string): string {
  const { FieldName, Type, SelectionValues } = field;
  const isAgent = FieldName === 'AgentId' && Type === CustomFieldType.Selection_Single;
  if (isAgent && !SelectionValues?.length) return lead.AgentName ?? '';
  return storedText(field, lead[FieldName], datePattern);
}
