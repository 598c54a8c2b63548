import { isRequired } from '../../../core/functions/custom-form/field-values';
import type { FieldSetting } from '../../../core/models/field-setting';
import type { LeadFormKind } from '../../../domain/leads/lead-links';

/** The fields of the lead form in their order: those that show at once, and those under "More details". */
export interface FormSections {
  main: FieldSetting[];
  more: FieldSetting[];
}

/** Sorts the configured fields into the sections, with source and campaign right after the project. */
export function layOut(fields: readonly FieldSetting[]): FormSections {
  const ordered = [...fields].sort((a, b) => (a.DisplayOrder ?? 0) - (b.DisplayOrder ?? 0));
  const personal = ordered.filter(({ FieldsetName }) => FieldsetName === 'particulars');
  const others = ordered.filter((field) => !personal.includes(field));
  const isOptional = (field: FieldSetting) => !isRequired(field);
  const sections = {
    main: [
      ...personal.filter(isRequired),
      ...others.filter(isRequired),
      ...personal.filter(isOptional),
    ],
    more: others.filter(isOptional),
  };

  const [project, source, campaign] = ['PropertyId', 'SourceId', 'CampaignId'].map((name) =>
    fields.find(({ FieldName }) => FieldName === name),
  );
  if (project && source) placeAfter(sections, source, project);
  if (project && campaign) placeAfter(sections, campaign, source ?? project);
  return sections;
}

/** Whether a field is out of sight. It is there all the same, and reports its value. */
export function isHidden({ FieldName }: FieldSetting, kind: LeadFormKind): boolean {
  const changedElsewhere = kind === 'edit' ? ['StatusId', 'StageId', 'PropertyId'] : [];
  return FieldName === 'Comment' || changedElsewhere.includes(FieldName);
}

/** Within one section the field changes places with the anchor's follower; else it is moved. */
function placeAfter(sections: FormSections, field: FieldSetting, anchor: FieldSetting): void {
  const sectionOf = (entry: FieldSetting) =>
    sections.main.includes(entry) ? sections.main : sections.more;
  const from = sectionOf(field);
  const to = sectionOf(anchor);
  const oldPlace = from.indexOf(field);
  const newPlace = to.indexOf(anchor) + 1;
  const follower = to[newPlace];
  if (from === to && follower) {
    to[oldPlace] = follower;
    to[newPlace] = field;
  } else {
    from.splice(oldPlace, 1);
    to.splice(to.indexOf(anchor) + 1, 0, field);
  }
}
