import type { ErrorLog } from '#core/feedback/error-log';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';

/** A source or campaign with the projects to which it belongs, in lower case; none: it belongs to all. */
export type TiedToProjects<T = unknown> = T & { readonly AttributeArray: string[] };

/** The entry with its `Attribute` read. Throws when that is no JSON list. */
export function withProjectTies<T extends { Attribute?: string | null }>(
  entry: T,
): TiedToProjects<T> {
  const projectIds = entry.Attribute ? (JSON.parse(entry.Attribute) as Id[] | null) : [];
  return { ...entry, AttributeArray: (projectIds ?? []).map(lowerCase) };
}

/** The entries of these projects, project by project and each once, then those that belong to all. */
export function offeredForProjects<T extends TiedToProjects>(
  entries: readonly T[],
  projectIds: readonly Id[],
): T[] {
  const tied = projectIds
    .map(lowerCase)
    .flatMap((id) => entries.filter((entry) => entry.AttributeArray.includes(id)));
  return [...new Set(tied), ...entries.filter((entry) => !entry.AttributeArray.length)];
}

/** A copy of a source or campaign field that offers the choices of these projects. Throws as `withProjectTies` does. */
export function forProjects(field: FieldSetting, projectIds: readonly Id[]): FieldSetting {
  const choices = (field.SelectionValues ?? []).map(withProjectTies);
  return { ...field, SelectionValues: offeredForProjects(choices, projectIds) };
}

/** The fields with the campaigns of these projects. Where their projects can't be read, all campaigns stay. */
export function withCampaignsOf(
  fields: readonly FieldSetting[],
  projectIds: readonly Id[],
  log: ErrorLog,
): readonly FieldSetting[] {
  try {
    return fields.map((field) =>
      field.FieldName === 'CampaignId' ? forProjects(field, projectIds) : field,
    );
  } catch (error) {
    log.write(`The projects of a campaign can't be read: ${String(error)}`);
    return fields;
  }
}

function lowerCase(id: Id): string {
  return String(id).toLowerCase();
}
