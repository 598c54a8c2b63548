import { isRequired, optionOf } from '#core/functions/custom-form/field-values';
import { sameId } from '#core/functions/ids';
import type { FieldOption, FieldSetting } from '#core/models/field-setting';

/** The name of the field with the visitor's projects. */
export const PROJECT_FIELD = 'PropertyId';

/** The fields with this project preset. It comes first among the choices, and the others follow by name. */
export function withProjectFirst(
  fields: readonly FieldSetting[],
  projectId: string,
): FieldSetting[] {
  const isOther = ({ Value }: FieldOption) => Number(!sameId(Value, projectId));
  return fields.map((field) => {
    if (field.FieldName !== PROJECT_FIELD || !field.SelectionValues || !projectId) return field;
    const SelectionValues = [...field.SelectionValues].sort(
      (a, b) => isOther(a) - isOther(b) || byLabel(a, b),
    );
    return { ...field, SelectionValues, DefaultValue: projectId };
  });
}

/** Whether a field of the main list is hidden: the project, unless the form couldn't be sent without choosing one. */
export function isHidden(field: FieldSetting): boolean {
  const isPreset = !!optionOf(field, field.DefaultValue);
  return field.FieldName === PROJECT_FIELD && (isPreset || !isRequired(field));
}

function byLabel(a: FieldOption, b: FieldOption): number {
  const [first, second] = [a.Label.toUpperCase(), b.Label.toUpperCase()];
  return Number(first > second) - Number(first < second);
}
