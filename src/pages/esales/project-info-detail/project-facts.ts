import type { Translate } from '#core/models/translate';
import type { ProjectRecord } from '#domain/projects/records/project-record';

/** A fact about a project with its label. */
export interface ProjectFact {
  value: string;
  text: string;
}

/** The facts that every project may have, in their order, with the keys of their labels. */
const facts = {
  PropertyType: 'lbl_Type',
  ReadyDateDisplay: 'lbl_TOP',
  LaunchDateDisplay: 'lbl_ExpectedTop',
  Tenure: 'lbl_Tenure',
  NumberOfUnits: 'lbl_TotalUnits',
  Developer: 'lbl_Developer',
  Location: 'lbl_Location',
  StreetAddress: 'lbl_Address',
  Country: 'txt_country',
} as const satisfies Partial<Record<keyof ProjectRecord, string>>;

/** The facts about a project, then those that the organisation adds. */
export function projectFacts(project: ProjectRecord, translate: Translate): ProjectFact[] {
  const names = Object.keys(facts) as (keyof typeof facts)[];
  const known = names.filter((name) => project[name]);
  return [
    ...known.map((name) => ({ value: translate(facts[name]), text: String(project[name]) })),
    ...ownFacts(project.InfoCustomJson),
  ];
}

/** None when the text can't be read. */
function ownFacts(json?: string | null): ProjectFact[] {
  try {
    const entries = JSON.parse(json || '[]') as { Label?: string; Value?: string }[];
    return entries.map(({ Label, Value }) => ({ value: Label ?? '', text: Value ?? '' }));
  } catch {
    return [];
  }
}
