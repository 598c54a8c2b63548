import { sameId } from '../functions/ids';
import type { Id } from '../models/id';
import type { LeadConfig, LeadStatus } from '../models/locale-settings';

/** How many leads stand in each status, by its name. */
export function countByStatus(
  leads: readonly { StatusId?: Id }[],
  statuses: readonly LeadStatus[],
): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const lead of leads) {
    const name = statuses.find((status) => sameId(status.Id, lead.StatusId))?.Name;
    if (name !== undefined) counts[name] = (counts[name] ?? 0) + 1;
  }
  return counts;
}

/** A value of the lead form with the field's label; nothing when the form has no such field or the value is empty. */
export function labelledValue(
  form: LeadConfig,
  fieldName: string,
  value: unknown,
): { label: string; value: unknown } | undefined {
  const field = form.BuyerFieldSettings?.find((entry) => entry.FieldName === fieldName);
  return field && value ? { label: field.Label, value } : undefined;
}

/** Puts the number of days in the place of the 'n' of a text. */
export function withDays(text: string, days: number | undefined): string {
  return days ? text.replace("'n'", String(days)).replace('‘n’', String(days)) : text;
}
