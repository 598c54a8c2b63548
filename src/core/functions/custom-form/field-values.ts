import { CustomFieldType } from '#core/constants/form-codes';
import type { FieldOption, FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { PhoneValue } from '#core/models/phone-value';
import { sameId } from '../ids';

/** Whether anything was entered: an empty text or list, 0 and false count as nothing. */
export function isFilled(value: unknown): boolean {
  return Array.isArray(value) ? value.length > 0 : Boolean(value);
}

/** Whether a value is required; some lists use a number for this. */
export function isRequired({ Required }: FieldSetting): boolean {
  return Required === true || Required === 1;
}

/** Whether a value may be left out. A field that doesn't say so is neither required nor optional. */
export function isOptional({ Required }: FieldSetting): boolean {
  return Required === false || Required === 0;
}

/** Whether a field contains a person's name. */
export function isName({ Type, FieldName }: FieldSetting): boolean {
  return Type === CustomFieldType.Text && ['Name', 'LastName'].includes(FieldName);
}

/** Whether a field identifies a person: another name or phone means somebody else. */
export function tellsWho(field: FieldSetting): boolean {
  return isName(field) || field.Type === CustomFieldType.Phonefield;
}

/** Whether a field's values are picked from a list. */
export function isSelection({ Type }: FieldSetting): boolean {
  return Type === CustomFieldType.Selection_Single || Type === CustomFieldType.Selection_Multiple;
}

/** Whether form checks pass a field over. */
export function isPassedOver({ Editable }: FieldSetting): boolean {
  return Editable === false || Editable === 0;
}

/** The choice that a stored value means; the text "12.0" means the choice 12, but "12th floor" doesn't. */
export function optionOf(field: FieldSetting, value: unknown): FieldOption | undefined {
  const stored = value as Id;
  const number = Number(String(stored) || NaN);
  return field.SelectionValues?.find(
    (option) => sameId(option.Value, stored) || option.Value === number,
  );
}

/** Whether a stored value is one for its field: a 0 only where it is a choice. */
export function hasStored(field: FieldSetting, value: unknown): boolean {
  return isFilled(value) || (value === 0 && isSelection(field) && !!optionOf(field, value));
}

/** The ids in a stored text such as "3,1". */
function idsIn(value: unknown): string[] {
  return String(value)
    .split(',')
    .map((id) => id.trim());
}

/** The choices that a stored text such as "3,1" means, in the order of the field's list. */
export function optionsOf(field: FieldSetting, value: unknown): FieldOption[] {
  const chosen = idsIn(value).map((id) => optionOf(field, id));
  return (field.SelectionValues ?? []).filter((option) => chosen.includes(option));
}

/**
 * The field with more choices: those of a stored value that are no longer on offer. They have no label, and no list
 * shows them, but a form that edits the record sends them back.
 */
export function withStoredChoices(field: FieldSetting, value: unknown): FieldSetting {
  if (!isSelection(field) || !isFilled(value)) return field;
  const isList = field.Type === CustomFieldType.Selection_Multiple;
  const ids = isList ? idsIn(value) : [value as Id];
  // A 0 that isn't a choice means that none was made.
  const missing = ids.filter((id) => Number(id) !== 0 && !optionOf(field, id));
  const hidden = missing.map((id) => ({ Value: id, Label: '' }));
  return { ...field, SelectionValues: [...(field.SelectionValues ?? []), ...hidden] };
}

/** Whether a phone in a form is complete. */
export function isWholePhone(value: unknown): value is PhoneValue {
  const phone = value as Partial<PhoneValue> | null | undefined;
  return Boolean(phone?.value && phone.number);
}
