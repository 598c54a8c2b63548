import { isRequired } from '#core/functions/custom-form/field-values';
import type { FieldSetting } from '#core/models/field-setting';

/** The fields of a buyer's form in their order: those that show at once, and those under "More details". */
export interface FormSections {
  main: FieldSetting[];
  more: FieldSetting[];
}

/** Sorts the configured fields into the sections. The fields named in `afterProject` follow the project, in that order. */
export function splitFields(
  fields: readonly FieldSetting[],
  afterProject: readonly string[],
): FormSections {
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

  const named = (name: string) => fields.find(({ FieldName }) => FieldName === name);
  let anchor = named('PropertyId');
  for (const field of afterProject.map(named)) {
    if (!anchor || !field) continue;
    placeAfter(sections, field, anchor);
    anchor = field;
  }
  return sections;
}

/** Within one section the field swaps places with the one after the anchor; otherwise it is moved. */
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
