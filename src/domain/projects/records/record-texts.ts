import { readNumbers } from '#core/http/reply-numbers';
import type { ProjectRecord } from './project-record';

/** The field for the content of each JSON text. */
const targets = {
  SettingJson: 'SettingJsonObj',
  ResFormJson: 'ResFormJsonObj',
  ListingTags: 'ListingTags',
  HomeScreenImagesList: 'HomeScreenImagesListObj',
} as const;

type TextField = keyof typeof targets;

const allFields = Object.keys(targets) as TextField[];
/** The project list doesn't need the reservation form. */
export const listFields = allFields.filter((field) => field !== 'ResFormJson');

/** A project from the service with its JSON texts read. Fails when one of them is broken. */
export function readTexts(project: ProjectRecord, fields = allFields): ProjectRecord {
  const read: Record<string, unknown> = {};
  for (const field of fields) {
    const text: unknown = project[field];
    // A value that isn't a text has been parsed already.
    if (text && typeof text === 'string') read[targets[field]] = JSON.parse(text);
  }
  readNumbers(read);
  return { ...project, ...read };
}

/** A value of the project's reservation form: "True" for a switch that is on. */
export function reservationValue(project: ProjectRecord, name: string): string | undefined {
  const form = project.ResFormJsonObj ?? readTexts(project, ['ResFormJson']).ResFormJsonObj;
  return form?.find(({ FieldName }) => FieldName === name)?.Label;
}
