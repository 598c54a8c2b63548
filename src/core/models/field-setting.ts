import type { CustomFieldType, TextFieldKind } from '#core/constants/form-codes';
import type { Id } from './id';
import type { PhoneValue } from './phone-value';

/** A choice of a configured field. */
export interface FieldOption {
  Value: Id;
  Label: string;
  IconClass?: string;
  /** Listed, but can't be chosen. */
  disable?: boolean;
  /** JSON text: ids of the projects to which the choice belongs; empty: all. */
  Attribute?: string;
  /** `Attribute` as a list. */
  AttributeArray?: string[];
}

/** A configured form field. */
export interface FieldSetting {
  Id?: string;
  /** Key of the field's value in forms and requests. */
  FieldName: string;
  Label: string;
  Type: CustomFieldType | TextFieldKind;
  Required?: boolean | number | 'true';
  ReadOnly?: boolean;
  /** False or 0: form checks pass the field over. */
  Editable?: boolean | number | null;
  DefaultValue?: string | number;
  SelectionValues?: FieldOption[] | null;
  DisplayOrder?: number;
  FieldsetName?: string;
  /** The field is also on the unit interest form. */
  UnitInterest?: boolean;
  /** Most characters of a "text-area". */
  MaxLength?: number;
  /** Current text of the fields that screens build themselves. */
  data?: string;
}

/** Values of a form in the format of records and requests, by field name. */
export type FormValues = Record<string, unknown>;

/** What a form passes to each of its fields. */
export interface FormContext {
  /** "create", "duplicate", "edit", "search" or "task". */
  type: string;
  /** The form's values; for "task" the choice already made. */
  data?: FormValues;
  /** The last check failed: fields show what is missing. */
  invalid?: boolean;
}

/** The new value of a field. */
export interface FieldUpdate {
  /** The field's name. */
  type: string;
  modal?: string | number | FieldOption | FieldOption[] | PhoneValue | Record<string, never>;
  /** Sent instead of `modal` when a date is picked; absent when it was cleared. */
  changedDate?: Date;
}

/** What a form check found. */
export interface FormCheckResult {
  valid: boolean;
  message: string;
  /** Place of the field at which the check stopped. */
  index: number;
  /** That field's `Id`. */
  fieldUID: string;
}
